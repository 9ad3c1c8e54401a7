using Engine.Drawing;

namespace Game.Ui;

/// <summary>
/// Enlarges the card of a popup in a window that is taller than the reference screen, where the interface is as wide as ever
/// and its letters would be small.
/// </summary>
public sealed class TallWindowZoom : Component
{
    private const float Largest = 1.8f;

    /// <summary>The room around a card, for what stands out of it, such as its close button.</summary>
    private const float Margin = 70;

    /// <summary>The height, in reference screens, from which on a window has more room above a card than beside it.</summary>
    private const float Tall = 1.5f;

    [Authored(Required = true)] public Transform card = null!;

    /// <summary>
    /// The height, in reference screens, from which on the card grows. More than 1 leaves room for a character who stands beside
    /// the card but belongs to another panel.
    /// </summary>
    [Authored] public float growsFrom = 1;

    /// <summary>
    /// The character who stands beside the card, as a child of it. Such a card grows only in a really tall window, where it takes
    /// the middle and the character stands on it.
    /// </summary>
    [Authored] public Transform? figure;

    /// <summary>The place of the figure's feet on the card, from the middle of its upper edge.</summary>
    [Authored] public Vector2 perch;

    private (Vector2 Card, Vector2 Figure, Vector2 Anchor) _authored;

    protected override void OnCreated() =>
        _authored = (card.Position, figure?.Position ?? default, figure?.AnchorMin ?? default);

    protected override void OnEnabled() => OnResized();

    protected override void OnResized()
    {
        var taller = Transform.Size.Y / Canvas.ReferenceScreen.Y;
        if (figure is null)
            Enlarge(taller < growsFrom ? 1 : taller);
        else if (taller >= Tall)
            Stack(figure, taller);
        else
            PutBack(figure);
    }

    private void Enlarge(float most)
    {
        var room = (Transform.Size.X / 2 - Math.Abs(card.Position.X)) / (card.Size.X / 2 + Margin);
        card.Scale = new Vector2(Math.Clamp(Math.Min(most, room), 1, Largest));
    }

    private void Stack(Transform above, float most)
    {
        above.SetAnchors(new Vector2(0.5f, 1), new Vector2(0.5f, 1));
        above.Position = perch;

        var headroom = perch.Y + above.Size.Y * above.Scale.Y;
        card.Position = Vector2.Zero;
        Enlarge(Math.Min(most, Transform.Size.Y / (card.Size.Y + headroom + 2 * Margin)));
        var top = (card.Size.Y - headroom) / 2;
        card.Position = new Vector2(0, (top - card.Rect.Max.Y) * card.Scale.Y);
    }

    private void PutBack(Transform aside)
    {
        aside.SetAnchors(_authored.Anchor, _authored.Anchor);
        (aside.Position, card.Position, card.Scale) = (_authored.Figure, _authored.Card, Vector2.One);
    }
}
