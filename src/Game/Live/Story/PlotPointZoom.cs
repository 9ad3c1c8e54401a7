using Engine.Drawing;

namespace Game.Live;

/// <summary>
/// Enlarges the picture of a scene in a wide window, until it fills the height. What is said in front of it keeps its size.
/// </summary>
public sealed class PlotPointZoom : Component
{
    /// <summary>
    /// The height of the picture on the reference screen, between the bar above it and the dark edge below a room's floor.
    /// </summary>
    private const float PictureHeight = 948;

    /// <summary>From the middle of the screen to the bar above the picture.</summary>
    private const float Above = 489;

    /// <summary>What three lines of speech need below a place.</summary>
    private const float ThreeLines = 275;

    [Authored(Required = true)] private Transform _picture = null!;

    /// <summary>Places in front of the picture, which move with what is behind them.</summary>
    [Authored] private Transform[] _places = [];

    private Vector2[] _authored = [];

    protected override void OnCreated() => _authored = [.. _places.Select(place => place.Position)];

    protected override void OnEnabled() => OnResized();

    protected override void OnResized()
    {
        var size = Transform.Size;
        var zoom = Math.Min(size.X / Canvas.ReferenceScreen.X, size.Y / PictureHeight);

        // The largest picture is not in the middle: only its lower edge lies outside the window.
        var shift = new Vector2(0, Math.Min(0, size.Y / 2 - Above * zoom));
        (_picture.Scale, _picture.Position) = (new Vector2(zoom), shift);
        foreach (var (place, position) in _places.Zip(_authored))
        {
            var moved = position * zoom + shift;
            place.Position = moved with { Y = Math.Max(moved.Y, ThreeLines - size.Y / 2) };
        }
    }
}
