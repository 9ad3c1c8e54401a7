/*
 * Extends the saved amount with a level and an unlocked flag, saving after each change.
 */
using System.Text.Json.Serialization;

namespace Tickwork;

/// <summary>Amount and level of an upgradeable currency. Any change of the amount unlocks it for good.</summary>
public class UpgradeableCurrencySavedData(
    double amount, string savedId, ISerializer? serializer, int upgradeLevel, bool isUnlocked)
    : CurrencySavedData(amount, savedId, serializer), IUpgradeableCurrencySavedData
{
    public UpgradeableCurrencySavedData() : this("", null) { }

    public UpgradeableCurrencySavedData(string savedId, ISerializer? serializer) : this(0, savedId, serializer, 0, false) { }

    [JsonInclude, JsonPropertyName("_upgradeLevel")]
    public virtual int upgradeLevel { get; protected set; } = upgradeLevel;

    [JsonInclude, JsonPropertyName("_isUnlocked")]
    public virtual bool isUnlocked { get; protected set; } = isUnlocked;

    public override void Load()
    {
        // All three values are taken together or not at all. They are assigned directly, because
        // SetAmount would unlock the currency and save it.
        if (Stored<UpgradeableCurrencySavedData>() is { } stored)
            (amount, upgradeLevel, isUnlocked) = (stored.amount, stored.upgradeLevel, stored.isUnlocked);
    }

    public override void SetAmount(double amount)
    {
        // Set before the base call so that its Save covers the flag as well. Even an amount of 0
        // unlocks.
        isUnlocked = true;
        base.SetAmount(amount);
    }

    public virtual void Upgrade()
    {
        upgradeLevel++;
        Save();
    }
}
