using Engine.Drawing;

namespace Game.Ui;

/// <summary>
/// Enlarges the card of a popup in a window that is taller than the reference screen, where the interface is as wide as ever
/// and its letters would be small.
/// </summary>
public sealed class TallWindowZoom : Component
{
    private const float Largest = 1.8f;

    [Authored(Required = true)] public Transform card = null!;

    /// <summary>What stands out on either side of the card, such as the close button.</summary>
    [Authored] public float beside = 70;

    protected override void OnEnabled() => OnResized();

    protected override void OnResized()
    {
        var (window, place) = (Transform.Size, card.Position);
        var room = (window.X / 2 - Math.Abs(place.X)) / (card.Size.X / 2 + beside);
        var taller = window.Y / Canvas.ReferenceScreen.Y;
        card.Scale = new Vector2(Math.Clamp(Math.Min(taller, room), 1, Largest));
    }
}
