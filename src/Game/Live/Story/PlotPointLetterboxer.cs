using Engine.Drawing;

namespace Game.Live;

/// <summary>Covers what a tall window shows above and below the 16:9 picture that scenes are staged for.</summary>
public sealed class PlotPointLetterboxer : Component
{
    private const float NarrowestWithoutBars = 1.7f;
    private const float PictureAspect = 1.77f;

    /// <summary>The bars, which at rest lie just outside the screen.</summary>
    [Authored] public Graphic? topBar;

    /// <inheritdoc cref="topBar"/>
    [Authored] public Graphic? bottomBar;

    public static bool LetterboxingRequired => Runtime.Host.ScreenSize.X / Runtime.Host.ScreenSize.Y < NarrowestWithoutBars;

    public bool Valid => topBar is not null && bottomBar is not null;

    /// <summary>Places the bars for the present shape of the window, which may mean outside it.</summary>
    public void MoveIn()
    {
        if (!Valid)
            return;

        var height = LetterboxingRequired ? (Transform.Size.Y - Transform.Size.X / PictureAspect) / 2 : 0;
        topBar!.Transform.Position = topBar.Transform.Position with { Y = -height };
        bottomBar!.Transform.Position = bottomBar.Transform.Position with { Y = height };
    }

    protected override void OnResized() => MoveIn();
}
