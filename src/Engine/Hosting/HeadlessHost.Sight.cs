using Engine.Drawing;
using Engine.Interaction;
using Engine.Typography;
using Engine.Widgets;

namespace Engine.Hosting;

/// <summary>Words as a player finds them on the screen.</summary>
/// <param name="Place">The middle of the label, as a share of the screen's width and height.</param>
/// <param name="LooksDisabled">They stand on a control that is drawn as unusable.</param>
public sealed record SeenWords(string Words, Vector2 Place, bool LooksDisabled);

// What a player can see.
public sealed partial class HeadlessHost
{
    private const float FaintestLegible = 0.5f;

    /// <summary>The labels that can be read, back to front: not faded, not cut off, and not under a card or a scrim.</summary>
    public List<SeenWords> ReadScreen()
    {
        List<SeenWords> seen = [];
        var entries = Runtime.Renderer.Entries;
        for (var index = 0; index < entries.Length; index++)
        {
            if (entries[index].Graphic is not Text { CharacterCount: > 0 } label)
                continue;

            var middle = label.Transform.WorldRect.Center;
            if (!new Rect(Vector2.Zero, ScreenSize).Contains(middle) || !ShowsAt(entries[index], middle)
                || AnyCovers(entries[(index + 1)..], middle))
                continue;

            var control = label.Owner.NearestWith<Selectable>()?.Get<Selectable>();
            seen.Add(new SeenWords(label.PlainText, middle / ScreenSize, control?.State == SelectionState.Disabled));
        }
        return seen;
    }

    // What lets the pointer through is taken for decoration: sparks, rims, glows.
    private static bool AnyCovers(ReadOnlySpan<DrawList.Entry> inFront, Vector2 point)
    {
        foreach (var entry in inFront)
        {
            if (entry.Graphic is { CatchesPointer: true } and not Text && ShowsAt(entry, point))
                return true;
        }
        return false;
    }

    private static bool ShowsAt(in DrawList.Entry entry, Vector2 point) =>
        entry.Graphic.Alpha * entry.GroupAlpha >= FaintestLegible && entry.Graphic.Transform.Contains(point)
        && (entry.Mask?.Shows(point) ?? true);
}
