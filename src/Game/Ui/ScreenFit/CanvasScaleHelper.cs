using Engine.Drawing;

namespace Game.Ui;

/// <summary>Chooses, in its first frame, how its canvas scales on a screen that is narrower or wider than 16:9.</summary>
public sealed class CanvasScaleHelper : Component
{
    private const float Narrow = 1.77f, Wide = 1.78f;

    [Authored] public bool canScaleUsingWidth = true;
    [Authored] public bool canScaleUsingHeight = true;

    /// <summary>The <see cref="Canvas.Match"/> on a narrow screen.</summary>
    [Authored] public float widthScaleValue;

    /// <summary>The <see cref="Canvas.Match"/> on a wide screen.</summary>
    [Authored] public float heightScaleValue = 1;

    protected override void OnFirstFrame()
    {
        var aspect = Runtime.Host.ScreenSize.X / Runtime.Host.ScreenSize.Y;
        if (aspect < Narrow && canScaleUsingWidth)
            Owner.Get<Canvas>()?.Match = widthScaleValue;
        else if (aspect > Wide && canScaleUsingHeight)
            Owner.Get<Canvas>()?.Match = heightScaleValue;
    }
}
