namespace Tickwork;

/// <summary>A collectible that is both counted and levelled, and whose level is a bonus.</summary>
public interface IUpgradeableCurrency : IUpgradeable, ICurrency, IModifier
{
    bool isOwned { get; }
    bool isUnlocked { get; }
    int currentLevel { get; }
}
