/*
 * Describes a plain currency and supplies the empty saved record that its amount is kept in.
 */
namespace Tickwork;

/// <summary>The static record of a plain currency.</summary>
public class CurrencyData(string id, string? rarityId, bool isContentSpecific) : ICurrencyData
{
    public CurrencyData() : this("", "", true) { }

    /// <summary>
    /// The copy takes a fresh id, since the managers key currencies by id and would skip a second
    /// one.
    /// </summary>
    public CurrencyData(CurrencyData other) : this(FreshId.Next(), other.rarityId, other.isContentSpecific) { }

    public virtual string id { get; } = id;
    public virtual string rarityId { get; } = rarityId ?? "";
    public virtual bool isActive => true;
    public virtual bool isContentSpecific { get; } = isContentSpecific;

    public virtual ISavedData CreateSavedData(string savedId, ISerializer serializer) =>
        new CurrencySavedData(savedId, serializer);
}
