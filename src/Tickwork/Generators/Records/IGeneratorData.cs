namespace Tickwork;

/// <summary>What a generator is, apart from its numbers.</summary>
public interface IGeneratorData : IStaticData, IModifiableData, ISavedDataProvider
{
    string[] associatedCharacterIds { get; }
    string[] associatedUpgradeableCurrencyIds { get; }
    GeneratorRequirementIncrementData requirementIncrements { get; }
}
