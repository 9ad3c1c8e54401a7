namespace Tickwork;

/// <summary>The prices of all levels of an upgradeable.</summary>
public interface IUpgradeData : IStaticData
{
    UpgradeLevelData[] upgradeLevelDatas { get; }

    /// <summary>What it takes to leave this level; null at the highest one.</summary>
    UpgradeLevelData? GetUpgradeDataForLevel(int upgradeLevel);
}
