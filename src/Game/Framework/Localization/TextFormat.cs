using System.Globalization;

namespace Game.Framework;

/// <summary>
/// Fills the placeholders of texts in the current culture. <c>{0:lower}</c> writes a name in lower case, as some languages
/// want it inside a sentence: "Brass", but "not enough brass".
/// </summary>
internal sealed class TextFormat : IFormatProvider, ICustomFormatter
{
    public static readonly TextFormat Instance = new();

    private TextFormat()
    {
    }

    public object? GetFormat(Type? formatType) =>
        formatType == typeof(ICustomFormatter) ? this : CultureInfo.CurrentCulture.GetFormat(formatType!);

    // Null leaves the argument to the usual formatting.
    public string Format(string? format, object? arg, IFormatProvider? formatProvider) =>
        format == "lower" ? $"{arg}".ToLower(CultureInfo.CurrentCulture) : null!;
}
