using Game.Online.GameServer.Tutorial;
using Game.Serialization;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>Shows a bubble that the player must dismiss: with its button, the back key, or a tap anywhere.</summary>
[RegisterTutorialCommand("modal")]
public sealed class ModalTooltipCommand : AbstractTooltipCommand
{
    private string? _button;

    /// <summary>Another screen may have opened since the last command, or be loading. The words would lie over that.</summary>
    protected override bool IsPrepared => base.IsPrepared && UIMgr.Current is { IsAnyUILocked: false } panels
        && CollectIds().All(id => Manager.GetTutorialObject(id) is { } target && panels.IsUncovered(target));

    public override void Serialize(IStreamSerializer s)
    {
        base.Serialize(s);
        s.Serialize("button", ref _button);
        s.Serialize("mask", ref mask);
    }

    protected override void DoExecute()
    {
        base.DoExecute();
        if (mask)
            ShowMask(null, disableTargetScrolling: false);
        BuildPanel(builder => builder.AsModal().ButtonText(_button).OnContinue(Complete).Show());
    }
}
