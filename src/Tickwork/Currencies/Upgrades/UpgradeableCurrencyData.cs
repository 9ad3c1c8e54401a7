/*
 * Adds level prices and bonuses to a plain currency record. The price at index n is what it takes
 * to leave level n.
 */
namespace Tickwork;

/// <summary>A currency record with the price of each level and the bonuses that the levels give.</summary>
public class UpgradeableCurrencyData(
    string id,
    string? rarityId,
    bool isContentSpecific,
    UpgradeLevelData[] upgradeLevelDatas,
    IModifierData[] upgradeableCurrencyModifierDatas)
    : CurrencyData(id, rarityId, isContentSpecific), IUpgradeableCurrencyData
{
    public UpgradeableCurrencyData() : this("", "", true, [], []) { }

    /// <summary>
    /// The copy has its own id but shares the price and bonus arrays with the other record.
    /// </summary>
    public UpgradeableCurrencyData(UpgradeableCurrencyData other)
        : this(FreshId.Next(), other.rarityId, other.isContentSpecific, other.upgradeLevelDatas, other.modifierDatas) { }

    public virtual UpgradeLevelData[] upgradeLevelDatas { get; } = upgradeLevelDatas;
    public virtual IModifierData[] modifierDatas { get; } = upgradeableCurrencyModifierDatas;

    /// <summary>
    /// An index outside the array gives null, which callers read as the highest level.
    /// </summary>
    public virtual UpgradeLevelData? GetUpgradeDataForLevel(int upgradeLevel) =>
        upgradeLevelDatas.ElementAtOrDefault(upgradeLevel);

    /// <summary>
    /// UpgradeableCurrencyManager builds a currency only if its saved record has a level, so the
    /// plain record would not do.
    /// </summary>
    public override ISavedData CreateSavedData(string savedId, ISerializer serializer) =>
        new UpgradeableCurrencySavedData(savedId, serializer);
}
