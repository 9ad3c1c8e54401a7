using Engine.Authoring;
using Engine.Drawing;
using SkiaSharp;

namespace Engine.Skeletons;

/// <summary>How a character's portrait is cut from its picture: a disc, with a colour behind the head.</summary>
[Authored]
public sealed record Bust
{
    /// <summary>The middle of the part that is shown, in the picture's coordinates.</summary>
    public Vector2 Center { get; init; }

    public float Radius { get; init; }

    public Color Ground { get; init; }

    /// <summary>Parts that would only poke in at the edge.</summary>
    public string[] Without { get; init; } = ["prop", "arm_back"];

    /// <summary>Head and shoulders on no ground, in a square somewhat larger than the disc, so that ears and hats fit.</summary>
    internal Picture CutOutOf(Picture figure)
    {
        var parts = figure.Svg?.Children.Where(part => !Without.Contains(part.Id)).ToArray() ?? [];
        var area = new Rect(Center - Radius * new Vector2(1.15f, 1.25f), new Vector2(2.3f * Radius));
        return new Picture(area with { X = 0, Y = 0 }, canvas =>
        {
            var saves = canvas.Save();
            canvas.Translate(-area.X, -area.Y);
            canvas.ClipRect(area.ToSkia());
            foreach (var part in parts)
                part.Paint(canvas);
            canvas.RestoreToCount(saves);
        });
    }

    internal Picture CutFrom(Picture figure)
    {
        var parts = figure.Svg?.Children.Where(part => !Without.Contains(part.Id)).ToArray() ?? [];
        var area = new Rect(Center - new Vector2(Radius), new Vector2(2 * Radius));
        return new Picture(area with { X = 0, Y = 0 }, canvas =>
        {
            using var disc = new SKRoundRect(area.ToSkia(), Radius);
            var saves = canvas.Save();
            canvas.Translate(-area.X, -area.Y);

            // One layer for all, or the ground would show along the soft edge of every shape that the disc cuts.
            canvas.ClipRoundRect(disc, antialias: true);
            canvas.SaveLayer();
            canvas.DrawColor(Ground.ToSkia());
            foreach (var part in parts)
                part.Paint(canvas);
            canvas.RestoreToCount(saves);
        });
    }
}
