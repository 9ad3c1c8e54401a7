namespace Tickwork;

/// <summary>The static record of a character.</summary>
public interface ICharacterData : IStaticData, ISavedDataProvider
{
    string[] associatedUpgradeableCurrencyIds { get; }
}
