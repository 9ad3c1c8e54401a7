namespace Tickwork;

/// <summary>Something with a level that is raised by paying for it.</summary>
public interface IUpgradeable
{
    IUpgradeableSavedData upgradeableSavedData { get; }
    string upgradeableId { get; }
    bool isMaxLevel { get; }
    int maxLevel { get; }

    UpgradeLevelData? GetLevelUpgradeData(int upgradeLevel);
    bool CanUpgrade();
    void Upgrade();
}
