using Backend.Definitions.Reading;

namespace Backend.Definitions.Collection;

/// <summary>The table of all that somebody can be known for.</summary>
internal sealed class TraitsDefinition(Source source) : Definition(source, "traits", $"traits.{source.Key}")
{
    private readonly (string Key, Localized Name)[] _traits =
        [.. source.Children("trait").Select(trait => (trait.Key, trait.Localized("name")))];

    /// <summary>The keys in an element's "traits", which may be absent.</summary>
    public static string[] ReadKeys(Source owner)
    {
        var keys = owner.Has("traits") ? owner.Names("traits") : [];
        var known = owner.Catalog.All<TraitsDefinition>().SelectMany(table => table._traits).Select(trait => trait.Key);
        return keys.Except(known).FirstOrDefault() is { } unknown
            ? throw owner.Problem($"there is no trait \"{unknown}\"")
            : keys;
    }

    protected override object Fields(string language) =>
        new { traits = _traits.Select(trait => new { symbol = trait.Key, localized = trait.Name[language] }) };
}
