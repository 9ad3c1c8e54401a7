/*
 * Describes what a generator is, apart from its numbers and its progress, and creates the matching
 * empty saved record.
 */
namespace Tickwork;

/// <summary>A plain generator record.</summary>
public class GeneratorData(
    string id,
    string[] associatedCharacterIds,
    string[] associatedCurrencyIds,
    bool isContentSpecific,
    GeneratorRequirementIncrementData requirementIncrementData) : IGeneratorData
{
    /// <summary>
    /// The copy gets a new id but shares the arrays and the increments with the other record.
    /// </summary>
    public GeneratorData(GeneratorData other) : this(
        FreshId.Next(),
        other.associatedCharacterIds,
        other.associatedUpgradeableCurrencyIds,
        other.isContentSpecific,
        other.requirementIncrements)
    {
    }

    public virtual string id { get; } = id;
    /// <summary>
    /// Modifier lines name their target by this id, so it must equal the generator's own.
    /// </summary>
    public virtual string modifiableId => id;
    public virtual string[] associatedCharacterIds { get; } = associatedCharacterIds;
    public virtual string[] associatedUpgradeableCurrencyIds { get; } = associatedCurrencyIds;
    public virtual bool isContentSpecific { get; } = isContentSpecific;
    public virtual GeneratorRequirementIncrementData requirementIncrements { get; } = requirementIncrementData;

    /// <summary>
    /// The new record starts locked and without units; stored values come in only through its Load.
    /// </summary>
    public virtual ISavedData CreateSavedData(string savedId, ISerializer serializer) =>
        new GeneratorSavedData(savedId, serializer);
}
