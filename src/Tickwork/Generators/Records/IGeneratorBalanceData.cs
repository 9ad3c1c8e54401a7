namespace Tickwork;

/// <summary>A generator's numbers. Its modifier lines are the bonuses of its milestones.</summary>
public interface IGeneratorBalanceData : IModifierDataCollection
{
    double costToBuy { get; }
    string buyCurrencyId { get; }
    UpgradeableCurrencyRequirement[] upgradeableCurrencyBuyRequirements { get; }
    double costToAutomate { get; }
    string automateCurrencyId { get; }
    UpgradeableCurrencyRequirement[] upgradeableCurrencyAutomationRequirements { get; }

    /// <summary>What one unit pays for one cycle.</summary>
    double basePayout { get; }

    string payoutCurrencyId { get; }
    double baseGeneratorUnitCost { get; }
    string generatorUnitCurrencyId { get; }

    /// <summary>How fast the price of a unit grows; see <see cref="UnitPrice"/>.</summary>
    double rampingCoefficient { get; }

    /// <summary>Seconds per cycle, before modifiers.</summary>
    double baseSpeed { get; }
}
