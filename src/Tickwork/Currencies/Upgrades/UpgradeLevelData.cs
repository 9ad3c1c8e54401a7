namespace Tickwork;

/// <summary>Everything that is paid to go up one level.</summary>
public class UpgradeLevelData(UpgradeRequirement[] upgradeRequirements)
{
    public UpgradeLevelData() : this([]) { }

    public UpgradeRequirement[] upgradeRequirements { get; } = upgradeRequirements;
}
