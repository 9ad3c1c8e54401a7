using Engine.Drawing;

namespace Game.Live;

/// <summary>
/// Colours the box of its object. The face keeps its transparency; a lip or edge without a key stays as it is.
/// </summary>
public sealed class ThemeableBox : ThemeableComponent
{
    [Authored] public ThemeColorKey color;
    [Authored] public ThemeColorKey? lip;
    [Authored] public ThemeColorKey? edge;

    public override void Apply(Theme theme)
    {
        if (Owner.Get<Box>() is not { } box)
            return;

        var alpha = box.Alpha;
        box.Color = theme.GetColor(color);
        box.Alpha = alpha;
        if (lip is { } lipKey)
            box.LipColor = theme.GetColor(lipKey);
        if (edge is { } edgeKey)
            box.EdgeColor = theme.GetColor(edgeKey);
    }
}
