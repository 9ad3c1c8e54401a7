using System.Globalization;
using System.Xml.Linq;
using Engine.Assets;

namespace Engine.Authoring;

/// <summary>
/// The colours, measures and styles that are named once, in the resource "theme", and used by name everywhere.
/// </summary>
public sealed class Theme : Asset, IFileAsset<Theme>
{
    private static readonly Theme None = new();

    private readonly Dictionary<string, Color> _colors =
        new() { ["white"] = Color.White, ["black"] = Color.Black, ["clear"] = Color.Clear };
    private readonly Dictionary<string, float> _numbers = [];
    private readonly Dictionary<string, XElement> _styles = [];

    public static string[] Extensions { get; } = [".xml"];

    public static Theme Current => Runtime.Assets.Find<Theme>("theme") ?? None;

    public IReadOnlyDictionary<string, Color> Colors => _colors;

    public IReadOnlyDictionary<string, float> Numbers => _numbers;

    /// <summary>Each is a set of attributes that an element takes on with <c>style="name"</c>.</summary>
    internal IReadOnlyDictionary<string, XElement> Styles => _styles;

    public static Theme Read(AssetFile file)
    {
        var theme = new Theme();
        var problems = new Problems();
        foreach (var entry in file.ReadXml().Elements())
            problems.Try(entry, () => theme.Define(entry));
        problems.ThrowIfAny();
        return theme;
    }

    /// <summary>Reads "#RRGGBB", "#RRGGBBAA" or a name; "ink/0.32" is ink with that much of its alpha.</summary>
    public bool TryGetColor(string text, out Color color)
    {
        if (text.Split('/') is not [var opaque, var part])
            return _colors.TryGetValue(text, out color) || Color.TryParse(text, out color);

        var isValid = TryGetColor(opaque, out color) & TryGetNumber(part, out var alpha);
        color.A *= alpha;
        return isValid;
    }

    /// <summary>Reads a number or a name, which may have a minus before it.</summary>
    public bool TryGetNumber(string text, out float number)
    {
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number))
            return float.IsFinite(number);

        var isKnown = _numbers.TryGetValue(text.TrimStart('-'), out number);
        number *= text.StartsWith('-') ? -1 : 1;
        return isKnown;
    }

    private void Define(XElement entry)
    {
        var name = (string?)entry.Attribute("name") ?? throw new FormatException("Expected a name.");
        var value = (string?)entry.Attribute("value") ?? "";
        var isNew = entry.Name.LocalName switch
        {
            "color" => _colors.TryAdd(name, Values.Parse<Color>(value, this)),
            "number" => _numbers.TryAdd(name, Values.Parse<float>(value, this)),
            "style" => _styles.TryAdd(name, entry),
            var other => throw new FormatException($"Expected <color>, <number> or <style>, not <{other}>."),
        };
        if (!isNew)
            throw new FormatException($"\"{name}\" is defined twice.");
    }
}
