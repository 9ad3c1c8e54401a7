/*
 * Describes a sewing material to the client. Unlike a currency, it takes both its symbol and its
 * icon from the key, so renaming the key changes its id as well as the picture looked for.
 */
using Backend.Definitions.Reading;

namespace Backend.Definitions.Collection;

/// <summary>A trimming, of which costumes are sewn.</summary>
internal sealed class MaterialDefinition(Source source) : Holdable(source, "material_archetype", $"material.{source.Key}")
{
    private readonly string _key = source.Key;
    private readonly Localized _name = source.Localized("name");
    /// <summary>
    /// Where it is absent, an empty string is sent.
    /// </summary>
    private readonly Localized? _plural = source.Has("plural") ? source.Localized("plural") : null;
    private readonly Localized _description = source.Localized("description");

    public override string List => "materials";

    protected override object Fields(string language) => new
    {
        symbol = Symbol,
        name = _name[language],
        plural_name = _plural?[language] ?? "",
        description = _description[language],
        icon = Art.MaterialIcon(_key),
    };
}
