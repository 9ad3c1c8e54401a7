using System.Globalization;
using System.Text;

namespace Game.Framework;

/// <summary>Appends numbers as plain decimal text, whatever the culture, without allocating.</summary>
public static class StringBuilderExtensions
{
    // Beyond these a double holds no further digits.
    private const int MaxExactPlaces = 15;
    private const double MaxExactWhole = 1e15;

    public static StringBuilder Concat(this StringBuilder builder, ulong value) =>
        builder.Append(CultureInfo.InvariantCulture, $"{value}");

    public static StringBuilder Concat(this StringBuilder builder, long value) =>
        builder.Append(CultureInfo.InvariantCulture, $"{value}");

    public static StringBuilder Concat(this StringBuilder builder, uint value) => builder.Concat((ulong)value);

    public static StringBuilder Concat(this StringBuilder builder, ushort value) => builder.Concat((ulong)value);

    public static StringBuilder Concat(this StringBuilder builder, byte value) => builder.Concat((ulong)value);

    public static StringBuilder Concat(this StringBuilder builder, int value) => builder.Concat((long)value);

    public static StringBuilder Concat(this StringBuilder builder, short value) => builder.Concat((long)value);

    /// <inheritdoc cref="Concat(StringBuilder, double, uint)"/>
    public static StringBuilder Concat(this StringBuilder builder, float value, uint decimal_places) =>
        builder.Concat((double)value, decimal_places);

    /// <summary>
    /// Appends exactly <paramref name="decimal_places"/> digits after the point, rounded half away from zero.
    /// With no places the fraction is cut off. A result of zero has no sign.
    /// </summary>
    public static StringBuilder Concat(this StringBuilder builder, double value, uint decimal_places)
    {
        if (!double.IsFinite(value))
            return builder.Append(CultureInfo.InvariantCulture, $"{value}");

        var places = (int)Math.Min(decimal_places, MaxExactPlaces);
        var scale = Math.Pow(10, places);
        var whole = Math.Truncate(Math.Abs(value));
        var fraction = places == 0 ? 0 : Math.Round((Math.Abs(value) - whole) * scale, MidpointRounding.AwayFromZero);
        if (fraction >= scale)
            (whole, fraction) = (whole + 1, 0);

        if (value < 0 && whole + fraction > 0)
            builder.Append('-');
        if (whole < MaxExactWhole)
            builder.Concat((ulong)whole);
        else
            builder.Append(CultureInfo.InvariantCulture, $"{whole:F0}");
        if (places == 0)
            return builder;

        Span<char> digits = stackalloc char[MaxExactPlaces];
        ((ulong)fraction).TryFormat(digits, out var length, provider: CultureInfo.InvariantCulture);
        builder.Append('.').Append('0', places - length).Append(digits[..length]);
        return builder.Append('0', (int)decimal_places - places);
    }
}
