using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Game.Tutorial;

/// <summary>Shows a bubble that the player must dismiss: with its button, the back key, or a tap anywhere.</summary>
[RegisterTutorialCommand("modal")]
public sealed class ModalTooltipCommand : AbstractTooltipCommand
{
    private string? _button;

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
