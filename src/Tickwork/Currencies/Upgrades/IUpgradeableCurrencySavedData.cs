namespace Tickwork;

/// <summary>Amount and level of an upgradeable currency, and whether the player has ever had it.</summary>
public interface IUpgradeableCurrencySavedData : ICurrencySavedData, IUpgradeableSavedData
{
    bool isUnlocked { get; }
}
