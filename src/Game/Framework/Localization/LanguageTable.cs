using System.Globalization;
using Engine.Assets;
using Engine.Platform;

namespace Game.Framework;

/// <summary>The texts of one language by key.</summary>
public sealed class LanguageTable : Asset, IFileAsset<LanguageTable>
{
    private readonly string[] _keys;
    private readonly string[] _values;

    private LanguageTable(LanguageFile file)
    {
        _keys = [.. file.Entries.Keys.Order(StringComparer.Ordinal)];
        _values = Array.ConvertAll(_keys, key => file.Entries[key].Text);
    }

    public static string[] Extensions { get; } = [".lang"];

    /// <summary>Reads a table of "Key = text" lines. Lines that are not are left to <see cref="LanguageCheck"/>.</summary>
    public static LanguageTable Read(AssetFile file) => new(new LanguageFile(file.ReadText()));

    /// <summary>The shipped table of the system's language, or the English one, for use before the engine runs.</summary>
    public static LanguageTable OfSystem() => new(new LanguageFile(File.ReadAllText(
        new[] { CultureInfo.CurrentUICulture.TwoLetterISOLanguageName, "en" }
            .Select(code => Path.Combine(ContentFolder.Shipped, "languages", $"language_{code}.lang"))
            .First(File.Exists))));

    public string? Get(string key)
    {
        var index = Array.BinarySearch(_keys, key, StringComparer.Ordinal);
        return index >= 0 ? _values[index] : null;
    }

    /// <summary>All keys in ordinal order.</summary>
    public IReadOnlyList<string> GetKeys() => _keys;
}
