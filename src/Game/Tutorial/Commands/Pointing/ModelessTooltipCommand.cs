using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Game.Tutorial;

/// <summary>Shows a bubble until the player uses one of its triggers, or more commands come.</summary>
[RegisterTutorialCommand("tooltip")]
public sealed class ModelessTooltipCommand : AbstractTooltipCommand
{
    private UITriggerListener? _triggerListener;
    private bool _triggersRequired;
    private bool _showBeforeTarget;
    private bool _disableTriggerScrolling;

    public override string Info => $"({base.Info} ui_triggers={string.Join(',', _triggerListener?.Triggers ?? [])}";

    public bool HasTrigger(string? tutorialId) => _triggerListener?.HasTrigger(tutorialId) ?? false;

    public override void Serialize(IStreamSerializer s)
    {
        base.Serialize(s);
        s.Serialize("skip_if_trigger_not_interactable", ref _triggersRequired);
        UITriggerListener.Serialize(s, ref _triggerListener, this, _triggersRequired);
        if (!s.Serialize("mask", ref mask))
            mask = _triggerListener is not null;
        s.Serialize("show_before_target", ref _showBeforeTarget);
        s.Serialize("disable_trigger_scrolling", ref _disableTriggerScrolling);
        if (_triggersRequired && _showBeforeTarget)
            Log.Error("Tutorial: ModelessTooltipCommand `triggers_are_required` and `show_before_target` cannot both be true");
    }

    public override void Execute(Action callback)
    {
        if (_triggerListener is not null)
        {
            base.Execute(callback);
            return;
        }

        Log.Error($"{Info}: a tooltip needs a trigger.");
        callback();
    }

    public override void CheckInterrupt() => Complete();

    public override void Abandon()
    {
        _triggerListener?.RemoveListeners();
        base.Abandon();
    }

    protected override List<string> CollectIds() => [.. base.CollectIds(), .. _triggerListener!.Triggers];

    protected override void ExecuteWhenUIReady(List<string> allIds)
    {
        base.ExecuteWhenUIReady(allIds);
        if (!_showBeforeTarget)
            return;

        BuildPanel(builder =>
        {
            if (IsWaiting)
                ShowUI(builder.About(null));
        });
    }

    protected override void DoExecute()
    {
        base.DoExecute();
        if (_triggerListener!.AddListeners() && _triggerListener.CheckPreRequisites())
            BuildPanel(ShowUI);
        else
            Complete();
    }

    protected override void OnTutorialIDRegistered(string id, SceneObject target)
    {
        base.OnTutorialIDRegistered(id, target);
        _triggerListener!.OnTutorialIDRegistered(id, target);
    }

    protected override void OnTutorialIDDeRegistered(string id)
    {
        base.OnTutorialIDDeRegistered(id);
        _triggerListener!.OnTutorialIDDeRegistered(id);
    }

    private void ShowUI(TutorialTooltipPanel.Builder bubble)
    {
        if (mask)
        {
            ShowMask(_triggerListener!.Triggers[0], _disableTriggerScrolling);
            bubble.AsForced();
        }
        bubble.Show();
    }
}
