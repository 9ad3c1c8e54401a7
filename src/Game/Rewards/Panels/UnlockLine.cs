using Engine.Drawing;
using Game.Online.Resources;
using Game.Ui;

namespace Game.Rewards;

/// <summary>
/// One bonus or trait on the <see cref="RewardUnlockPanel"/>. It names the generator that gains, since the same bonus for three
/// generators would otherwise look like one line repeated by mistake.
/// </summary>
public sealed class UnlockLine : Component
{
    [Authored(Required = true)] public CanvasGroup canvasGroup = null!;

    [Authored(Required = true)] private Text _words = null!, _machineName = null!;
    [Authored(Required = true)] private WebSprite _machineIcon = null!;

    public void Set(string words, IDisplayableResource? machine)
    {
        _words.Value = words;
        (_machineIcon.ImageRef, _machineName.Value) = (machine?.Icon, machine?.Name ?? "");
        _machineIcon.Owner.ActiveSelf = _machineName.Owner.ActiveSelf = machine is not null;
    }
}
