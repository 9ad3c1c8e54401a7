namespace Tickwork;

/// <summary>The level of an upgradeable currency that unlocks buying or automating a generator.</summary>
public class UpgradeableCurrencyRequirement(string upgradeableCurrencyId = "", int upgradeableCurrencyLevel = 0)
{
    public UpgradeableCurrencyRequirement(UpgradeableCurrencyRequirement other)
        : this(other.upgradeableCurrencyId, other.upgradeableCurrencyLevel) { }

    public string upgradeableCurrencyId { get; } = upgradeableCurrencyId;
    public int upgradeableCurrencyLevel { get; } = upgradeableCurrencyLevel;
}
