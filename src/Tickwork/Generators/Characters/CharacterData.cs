/*
 * Describes a character by fixed values and creates the saved record that belongs to it, under the
 * name that the caller has worked out.
 */
namespace Tickwork;

/// <summary>A plain character record.</summary>
public class CharacterData(string id, string[] associatedCurrencyIds, bool isContentSpecific) : ICharacterData
{
    public CharacterData() : this("", [], true) { }

    /// <summary>
    /// The copy gets an id of its own but shares the currency id array with the other record.
    /// </summary>
    public CharacterData(CharacterData other)
        : this(FreshId.Next(), other.associatedUpgradeableCurrencyIds, other.isContentSpecific) { }

    public virtual string id { get; } = id;
    public virtual string[] associatedUpgradeableCurrencyIds { get; } = associatedCurrencyIds;
    public virtual bool isActive => true;
    public virtual bool isContentSpecific { get; } = isContentSpecific;

    public virtual ISavedData CreateSavedData(string savedId, ISerializer serializer) =>
        new CharacterSavedData(savedId, serializer);
}
