/*
 * Describes a currency to the client. The symbol, and so the id, comes from the authored "symbol",
 * whereas the icon follows the element's key, so that renaming the key changes the picture but not
 * the identity.
 */
using Backend.Definitions.Reading;

namespace Backend.Definitions.Collection;

/// <summary>A currency that is counted in whole numbers, and by the server alone.</summary>
internal sealed class CurrencyDefinition(Source source)
    : Holdable(source, "currency_archetype", $"currency.{source.Text("symbol")}")
{
    private readonly string _key = source.Key;
    /// <summary>
    /// Optional; without it the client gets an empty plural name, not null.
    /// </summary>
    private readonly Localized? _plural = source.Has("plural") ? source.Localized("plural") : null;
    private readonly bool _followsOperation = source.Flag("follows_operation");
    private readonly string _store = source.Optional("store") ?? "";

    public Localized Name { get; } = source.Localized("name");

    public object Icon => Art.CurrencyIcon(_key);

    public override string List => "wallet";

    protected override object Fields(string language) => new
    {
        symbol = Symbol,
        name = Name[language],
        plural_name = _plural?[language] ?? "",
        icon = Icon,
        content_driven = _followsOperation,
        store = _store,
    };
}
