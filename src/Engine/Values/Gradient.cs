/*
 * Samples colour keys and alpha keys separately through one shared routine, then joins the red,
 * green and blue of the first with the alpha of the second.
 */
namespace Engine;

/// <summary>Colour and alpha over a time from 0 to 1, each between its own keys, which stand in rising order.</summary>
public sealed class Gradient
{
    public record struct ColorKey(float Time, Color Color);

    public record struct AlphaKey(float Time, float Alpha);

    public ColorKey[] ColorKeys { get; set; } = [];
    public AlphaKey[] AlphaKeys { get; set; } = [];

    public Color Evaluate(float time)
    {
        var color = Sample(ColorKeys, time, static key => (key.Time, key.Color.ToVector()));
        var alpha = Sample(AlphaKeys, time, static key => (key.Time, new Vector4(key.Alpha)));
        // The alpha of a colour key is dropped here; the alpha keys alone decide it.
        return Color.FromVector(color with { W = alpha.W });
    }

    private static Vector4 Sample<TKey>(TKey[] keys, float time, Func<TKey, (float Time, Vector4 Value)> read)
    {
        if (keys.Length == 0)
            return Vector4.One;

        var before = read(keys[0]);
        foreach (var key in keys)
        {
            var after = read(key);
            // Strictly less, so where two keys share a time the later one wins, and the divisor
            // stays above zero. Keys at 0.2 and 0.6 give time 0.3 a share of 0.25.
            if (time < after.Time)
                return time <= before.Time
                    ? before.Value
                    : Vector4.Lerp(before.Value, after.Value, (time - before.Time) / (after.Time - before.Time));
            before = after;
        }
        return before.Value;
    }
}
