/*
 * Holds the bounds between which an emitter rolls a value for each particle; authored text becomes
 * one through TryParse, and Parse turns its false into an exception.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Engine.Authoring;

namespace Engine.Particles;

/// <summary>A number that is drawn anew for each particle, written "2 5"; or always the same, written "3".</summary>
public readonly record struct Spread(float Min, float Max) : IParsable<Spread>
{
    public static implicit operator Spread(float always) => new(always, always);

    public static Spread Parse(string s, IFormatProvider? provider) =>
        TryParse(s, provider, out var spread) ? spread : throw new FormatException($"Expected one number or two, not \"{s}\".");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out Spread result)
    {
        result = default;
        // With a single word, words[^1] is words[0] again, so "3" gives 3 and 3, while "2 5" gives
        // 2 and 5. A NaN or infinity in either number makes the sum non-finite, so one check
        // covers both.
        if (Values.Words(s ?? "") is not { Length: 1 or 2 } words
            || !float.TryParse(words[0], CultureInfo.InvariantCulture, out var min)
            || !float.TryParse(words[^1], CultureInfo.InvariantCulture, out var max)
            || !float.IsFinite(min + max))
            return false;

        result = new Spread(min, max);
        return true;
    }

    public float Roll() => Dice.Range(Min, Max);
}
