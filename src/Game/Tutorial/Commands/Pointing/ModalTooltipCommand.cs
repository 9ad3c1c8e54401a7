using Game.Online.GameServer.Tutorial;
using Game.Serialization;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>
/// Shows a bubble that stays until the player dismisses it: with a click on it or on what it marks, with the back key, or, once
/// there was time to read it, with a click anywhere.
/// </summary>
[RegisterTutorialCommand("modal")]
public sealed class ModalTooltipCommand : AbstractTooltipCommand
{
    private string? _button;

    /// <summary>Another screen may have opened since the last command, or be loading. The words would lie over that.</summary>
    protected override bool IsPrepared => base.IsPrepared && !UIMgr.Current.IsAnyUILocked && IsInSight;

    private bool IsInSight =>
        CollectIds().All(id => Manager.GetTutorialObject(id) is { } target && UIMgr.Current.IsUncovered(target));

    public override void Serialize(IStreamSerializer s)
    {
        base.Serialize(s);
        s.Serialize("button", ref _button);
        s.Serialize("mask", ref mask);
    }

    /// <summary>Also gives way while it is covered. What lies over it may have a lesson of its own.</summary>
    public override void CheckInterrupt()
    {
        if (!IsInSight)
            Complete();
        else
            base.CheckInterrupt();
    }

    protected override void DoExecute()
    {
        base.DoExecute();
        if (mask)
            ShowMask(null, disableTargetScrolling: false);
        BuildPanel(builder => builder.AsModal().ButtonText(_button).OnContinue(Complete).Show());
    }
}
