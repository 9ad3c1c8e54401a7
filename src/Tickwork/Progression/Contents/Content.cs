/*
 * Holds the stage being played and turns requests into queued actions and events. Load queues the
 * entry into the content, BeginStage and EndStage swap the current stage, and Ascend queues an
 * AscendAction, whose Do calls back into EndStage and leaves the next stage to be passed to
 * BeginStage.
 */
namespace Tickwork;

/// <summary>A content at play: it begins and ends its stages and asks for ascension.</summary>
public class Content(ContentParameters parameters) : IContent
{
    private readonly IActionManager _actionManager = parameters.actionManager;

    public virtual IContentData contentData { get; } = parameters.contentData;
    public virtual IContentSavedData contentSavedData { get; } = parameters.contentSavedData;
    public virtual IStage? currentStage { get; protected set; }

    public virtual void Load()
    {
        var action = _actionManager.RequireAction<BeginContentAction>();
        action.Load(this);
        _actionManager.QueueAction(action, this);
    }

    public virtual void BeginStage(IStage stage)
    {
        // Set before the event is queued, so that its listeners already find the stage in
        // currentStage.
        currentStage = stage;
        var selected = _actionManager.RequireEvent<StageSelectedEvent>();
        selected.content = this;
        _actionManager.QueueEvent(selected, stage);
        stage.Begin();
    }

    public virtual void EndStage()
    {
        currentStage?.End();
        currentStage = null;
    }

    public virtual bool CanAscend() => currentStage?.CanAscend() ?? false;

    public virtual void Ascend()
    {
        // Also covers having no stage, for which AscendAction.Load would throw.
        if (!CanAscend())
            return;

        var action = _actionManager.RequireAction<AscendAction>();
        action.Load(this);
        _actionManager.QueueAction(action, currentStage);
    }
}
