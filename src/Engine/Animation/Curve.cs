using System.Diagnostics.CodeAnalysis;

namespace Engine.Animation;

/// <summary>A number over time: cubic between keys that have slopes, straight or eased between those that have none.</summary>
public sealed class Curve(params IEnumerable<Keyframe<float>> keys) : Keyframes<float>(keys), IParsable<Curve>
{
    /// <summary>A straight line from 0 at time 0 to 1 at time 1.</summary>
    public static Curve Linear { get; } = new(new Keyframe<float>(0, 0), new Keyframe<float>(1, 1));

    public static Curve Parse(string s, IFormatProvider? provider = null) => new(ReadKeys(s));

    public static bool TryParse(string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out Curve result)
    {
        try
        {
            result = Parse(s ?? "");
        }
        catch (FormatException)
        {
            result = null;
        }
        return result is not null;
    }

    private protected override float Between(Keyframe<float> from, Keyframe<float> to, float t)
    {
        // A Hermite spline, written as the straight line and what each slope bends it by.
        var (span, rise) = (to.Time - from.Time, to.Value - from.Value);
        var leaving = from.OutSlope * span - rise ?? 0;
        var arriving = to.InSlope * span - rise ?? 0;
        return from.Value + rise * t + t * (1 - t) * (leaving * (1 - t) - arriving * t);
    }
}
