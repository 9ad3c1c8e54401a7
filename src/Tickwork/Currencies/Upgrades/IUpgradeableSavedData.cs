namespace Tickwork;

/// <summary>The level that the player has reached with an upgradeable.</summary>
public interface IUpgradeableSavedData : ISavedData
{
    int upgradeLevel { get; }

    void Upgrade();
}
