using Engine.Drawing;
using Game.Idle;

namespace Game.Ads;

/// <summary>What the floating ad's popup and the welcome back share: a sum to collect, and an ad that multiplies it.</summary>
public abstract class MultiplierAdPopup : AdPopupBase
{
    private static readonly Color EventBackground = new(0, 0, 0, 0.5f);

    [Authored(Required = true)] public Text currencyText = null!;
    [Authored(Required = true)] public Text continueButtonText = null!;
    [Authored(Required = true)] public Text watchVideoButtonText = null!;
    [Authored(Required = true)] public Text watchVideoCurrencyText = null!;

    /// <summary>Turns while the ad's result is awaited.</summary>
    [Authored(Required = true)] public SceneObject clock = null!;

    /// <summary>Darkened inside a live event.</summary>
    [Authored] public Graphic? textBackground;

    protected override void OnOpen()
    {
        if (textBackground is not { } background || !TickworkService.Current.IsInEvent)
            return;

        var color = background.Color;
        background.Color = EventBackground;
        WhileOpen.Add(() => background.Color = color);
    }
}
