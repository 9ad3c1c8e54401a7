using System.Text.RegularExpressions;
using Engine.Authoring;

namespace Engine.Skeletons;

/// <summary>
/// How one part differs from the way it is drawn, in the terms of the picture's file: clockwise, and with y down.
/// </summary>
/// <param name="Width">A horizontal scale about the pivot: going from 1 to -1 looks like half a turn.</param>
public readonly partial record struct PartPose(float Degrees, Vector2 Offset, float Width = 1)
{
    public static PartPose AsDrawn => new(0, Vector2.Zero);

    public static PartPose Lerp(PartPose from, PartPose to, float t) =>
        new(float.Lerp(from.Degrees, to.Degrees, t), Vector2.Lerp(from.Offset, to.Offset, t),
            float.Lerp(from.Width, to.Width, t));

    /// <summary>Reads "-4 (0, 2) x0.7": degrees, an offset and a width, any of which may be left out.</summary>
    /// <exception cref="FormatException"/>
    public static PartPose Parse(string text)
    {
        if (Written().Match(text) is not { Success: true, Groups: var found })
            throw new FormatException($"Expected degrees, an offset and a width, such as \"-4 (0, 2) x0.7\", not \"{text}\".");
        return new PartPose(Number("degrees", 0), new Vector2(Number("x", 0), Number("y", 0)), Number("width", 1));

        float Number(string name, float usual) =>
            found[name].Success ? Values.Parse<float>(found[name].Value, Theme.Current) : usual;
    }

    public Matrix3x2 About(Vector2 pivot) =>
        Matrix3x2.CreateScale(Width, 1, pivot) * Matrix3x2.CreateRotation(float.DegreesToRadians(Degrees), pivot)
        * Matrix3x2.CreateTranslation(Offset);

    [GeneratedRegex(@"^(?<degrees>[-\d.]+)?\s*(\((?<x>[-\d.]+),\s*(?<y>[-\d.]+)\))?\s*(x(?<width>[-\d.]+))?$")]
    private static partial Regex Written();
}
