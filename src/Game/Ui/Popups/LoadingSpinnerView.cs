using Engine.Drawing;

namespace Game.Ui;

/// <summary>The sign of a short wait, for the whole screen or inside a popup.</summary>
public sealed class LoadingSpinnerView : Component
{
    [Authored] public Text? serverTxt;
    [Authored] public Graphic? bgImage;
    [Authored(Required = true)] public UIAnimator spinAnimation = null!;

    /// <summary>A label or a background that was once left out stays hidden.</summary>
    /// <param name="txt">Null keeps the label's words.</param>
    public void Play(bool showText, bool showImg, string? txt)
    {
        spinAnimation.Play("spin");
        if (!showText)
            serverTxt?.Owner.ActiveSelf = false;
        else if (txt is not null)
            serverTxt?.Value = txt;
        if (!showImg)
            bgImage?.Alpha = 0;
    }

    public void Stop() => spinAnimation.Play(null);
}
