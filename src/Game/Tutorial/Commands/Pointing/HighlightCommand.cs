using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Game.Tutorial;

/// <summary>Highlights objects until a trigger is used or more commands come. Without triggers it never ends.</summary>
[RegisterTutorialCommand("highlight")]
public sealed class HighlightCommand : AbstractHighlightCommand
{
    private UITriggerListener? _triggerListener;
    private bool _disableTriggerScrolling;
    private bool _completeOnInterrupt;

    public override string Info => $"{base.Info} ui_triggers={string.Join(',', _triggerListener?.Triggers ?? [])}";

    public override void Serialize(IStreamSerializer s)
    {
        base.Serialize(s);
        UITriggerListener.Serialize(s, ref _triggerListener, this, triggersRequired: false);
        if (!s.Serialize("mask", ref mask))
            mask = _triggerListener is not null;
        s.Serialize("disable_trigger_scrolling", ref _disableTriggerScrolling);
    }

    public override void CheckInterrupt()
    {
        if (_completeOnInterrupt)
            Complete();
    }

    public override void Abandon()
    {
        _completeOnInterrupt = false;
        _triggerListener?.RemoveListeners();
        base.Abandon();
    }

    protected override List<string> CollectIds() => [.. base.CollectIds(), .. _triggerListener?.Triggers ?? []];

    protected override void DoExecute()
    {
        base.DoExecute();
        if (_triggerListener is null)
            return;

        // With nothing to listen to, the player could never leave the mask.
        _completeOnInterrupt = _triggerListener.AddListeners();
        if (!_completeOnInterrupt)
            Complete();
        else if (mask)
            ShowMask(_triggerListener.Triggers[0], _disableTriggerScrolling);
    }

    protected override void OnTutorialIDRegistered(string id, SceneObject target)
    {
        base.OnTutorialIDRegistered(id, target);
        _triggerListener?.OnTutorialIDRegistered(id, target);
    }

    protected override void OnTutorialIDDeRegistered(string id)
    {
        base.OnTutorialIDDeRegistered(id);
        _triggerListener?.OnTutorialIDDeRegistered(id);
    }
}
