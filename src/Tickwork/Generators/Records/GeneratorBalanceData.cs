/*
 * Holds the fixed prices, currency ids, payout and cycle length that Economy and Generator
 * calculate from. Nothing changes after construction; what a player achieves is kept in
 * GeneratorSavedData. The record also serves as the generator's modifier collection, through which
 * its milestones take effect.
 */
namespace Tickwork;

/// <summary>A plain record of a generator's numbers.</summary>
public class GeneratorBalanceData(
    string id,
    string buyCurrencyId,
    UpgradeableCurrencyRequirement[] upgradeableCurrencyBuyRequirements,
    string automateCurrencyId,
    UpgradeableCurrencyRequirement[] upgradeableCurrencyAutomationRequirements,
    string payoutCurrencyId,
    string generatorUnitCurrencyId,
    double costToBuy,
    double costToAutomate,
    double basePayout,
    double baseGeneratorUnitCost,
    double rampingCoefficient,
    double baseSpeed,
    IModifierData[] modifierData) : IGeneratorBalanceData
{
    /// <summary>The shortest cycle, in seconds.</summary>
    public const double MIN_DURATION = ModifierMath.ShortestCycle;

    /// <summary>The shortest time between two automated collections, in seconds.</summary>
    public const double MIN_UPDATE_INTERVAL = 0.5;

    /// <summary>
    /// An empty record with an id of its own. Its base speed of 0 is refused by Economy.GetSpeed
    /// unless modifiers raise it.
    /// </summary>
    public GeneratorBalanceData() : this(FreshId.Next(), "", [], "", [], "", "", 0, 0, 0, 0, 0, 0, []) { }

    /// <summary>
    /// Copies all values but the id, so the two records can be told apart. The arrays are shared
    /// and not cloned: a change to an element shows in both.
    /// </summary>
    public GeneratorBalanceData(GeneratorBalanceData other) : this(
        FreshId.Next(),
        other.buyCurrencyId,
        other.upgradeableCurrencyBuyRequirements,
        other.automateCurrencyId,
        other.upgradeableCurrencyAutomationRequirements,
        other.payoutCurrencyId,
        other.generatorUnitCurrencyId,
        other.costToBuy,
        other.costToAutomate,
        other.basePayout,
        other.baseGeneratorUnitCost,
        other.rampingCoefficient,
        other.baseSpeed,
        other.modifierDatas)
    {
    }

    public virtual string id { get; } = id;
    public virtual bool isContentSpecific => false;
    public virtual double costToBuy { get; } = costToBuy;
    public virtual string buyCurrencyId { get; } = buyCurrencyId;
    public virtual double costToAutomate { get; } = costToAutomate;
    public virtual string automateCurrencyId { get; } = automateCurrencyId;
    public virtual double basePayout { get; } = basePayout;
    public virtual string payoutCurrencyId { get; } = payoutCurrencyId;
    public virtual double baseGeneratorUnitCost { get; } = baseGeneratorUnitCost;
    public virtual string generatorUnitCurrencyId { get; } = generatorUnitCurrencyId;
    public virtual double rampingCoefficient { get; } = rampingCoefficient;
    /// <summary>
    /// Seconds per cycle before modifiers, so a larger number means a slower generator.
    /// </summary>
    public virtual double baseSpeed { get; } = baseSpeed;
    /// <summary>
    /// Generator.OnModifierChanged reads these lines to find out whether a payout or a speed must
    /// be refreshed.
    /// </summary>
    public virtual IModifierData[] modifierDatas { get; } = modifierData;

    public virtual UpgradeableCurrencyRequirement[] upgradeableCurrencyBuyRequirements { get; } =
        upgradeableCurrencyBuyRequirements;

    public virtual UpgradeableCurrencyRequirement[] upgradeableCurrencyAutomationRequirements { get; } =
        upgradeableCurrencyAutomationRequirements;
}
