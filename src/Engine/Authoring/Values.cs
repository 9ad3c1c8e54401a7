/*
 * Turns attribute text into a value of a requested type, or fails with a message that says what
 * was expected. Parse tries the plain types first, then Compound for groups of numbers, then
 * SelfParsed for a type with its own Parse method. Floats, groups of numbers and colours go
 * through the theme, whose names also serve as spelling suggestions; numbers read by SelfParsed,
 * such as int, do not.
 */
using System.Globalization;
using System.Reflection;

namespace Engine.Authoring;

/// <summary>
/// Reads plain values as content writes them. Numbers and colours may be names from the theme; several numbers stand side by
/// side with spaces between. A type of one's own takes part by being <see cref="IParsable{TSelf}"/>.
/// </summary>
public static class Values
{
    /// <exception cref="FormatException">With a message that says what was expected.</exception>
    public static T Parse<T>(string text, Theme theme) => (T)Parse(typeof(T), text, theme);

    /// <inheritdoc cref="Parse{T}"/>
    public static object Parse(Type type, string text, Theme theme)
    {
        if (type == typeof(string))
            return text;
        if (type == typeof(bool))
            return text is "true" or "false" ? text == "true" : throw Expected("true or false", text);
        if (type == typeof(float))
            return Number(text, theme);
        if (type == typeof(Color))
            return theme.TryGetColor(text, out var color) ? color : throw Expected("a colour", text, theme.Colors.Keys);
        if (type.IsEnum)
            return Choice(type, text);
        // Null from Compound means that the type is not a group of numbers; bad text for one that
        // is throws instead.
        return Compound(type, text, theme) ?? SelfParsed(type, text);
    }

    public static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    private static float Number(string text, Theme theme) =>
        theme.TryGetNumber(text, out var number) ? number : throw Expected("a number", text, theme.Numbers.Keys);

    private static object? Compound(Type type, string text, Theme theme)
    {
        if (type == typeof(Vector2))
            return Numbers(1, 2) is var n ? new Vector2(n[0], n[1]) : null;
        if (type == typeof(Vector3))
            return Numbers(1, 3) is var n ? new Vector3(n) : null;
        if (type == typeof(Vector4))
            return Numbers(1, 4) is var n ? new Vector4(n) : null;
        if (type == typeof(Edges))
            return Numbers(1, 2, 4) is var n ? new Edges(n[0], n[1], n[2], n[3]) : null;
        if (type == typeof(Rect))
            return Numbers(4) is var n ? new Rect(n[0], n[1], n[2], n[3]) : null;
        return null;

        // Fewer numbers than the most are repeated: "8" is "8 8", and as edges "8 4" is "8 4 8 4".
        float[] Numbers(params int[] counts)
        {
            // Counts are listed upwards, so the last is how many numbers the value needs. "1 2" is
            // refused as a Vector3, which takes 1 or 3, and empty text is refused for every type
            // here.
            var words = Words(text);
            if (!counts.Contains(words.Length))
                throw Expected($"{string.Join(" or ", counts)} numbers", text);
            return [.. Enumerable.Range(0, counts[^1]).Select(index => Number(words[index % words.Length], theme))];
        }
    }

    private static object Choice(Type type, string text)
    {
        var names = Enum.GetNames(type);
        // Hyphens and case are ignored, so "top-left" finds TopLeft. A word that fits no name
        // becomes null, and so does a number: only names are taken.
        var chosen = Words(text)
            .Select(word => names.FirstOrDefault(name => name.Equals(word.Replace("-", ""), StringComparison.OrdinalIgnoreCase)))
            .ToArray();
        if (chosen.Length == 0 || chosen.Contains(null) || chosen.Length > 1 && !type.IsDefined(typeof(FlagsAttribute)))
            throw Expected($"one of {string.Join(", ", names)}", text);
        // Enum.Parse combines names parted by commas into one flags value.
        return Enum.Parse(type, string.Join(',', chosen));
    }

    private static object SelfParsed(Type type, string text)
    {
        var parse = type.GetMethod("Parse", BindingFlags.Public | BindingFlags.Static, [typeof(string), typeof(IFormatProvider)])
            ?? throw new FormatException($"A {type.Name} cannot be written as an attribute: write it as an element.");
        try
        {
            // Unwrapped, an exception from Parse reaches the filter below as itself. It is
            // reworded only for primitive types, so "99999999999" as an int says that a whole
            // number was expected; other types keep their own message.
            return parse.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text, CultureInfo.InvariantCulture], null)!;
        }
        catch (Exception problem) when (type.IsPrimitive && problem is FormatException or OverflowException)
        {
            throw Expected(type == typeof(double) ? "a number" : "a whole number", text);
        }
    }

    private static FormatException Expected(string what, string text, IEnumerable<string>? names = null) =>
        new($"Expected {what}, not \"{text}\".{Spelling.Suggest(text, names ?? [])}");
}
