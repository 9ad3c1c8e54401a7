/*
 * Groups four arrays that Generator passes to the difficulty manager: the level arrays for the
 * unlock requirements, the amount arrays for the two prices. The parameters and properties are
 * named differently, so check the getters for which feeds which.
 */
namespace Tickwork;

/// <summary>The steps by which a difficulty manager may raise a generator's requirements.</summary>
public class GeneratorRequirementIncrementData(
    float[] currencyLevelForPurchase,
    float[] currencyLevelForAutomation,
    float[] currencyAmountForPurchase,
    float[] currencyAmountForAutomation)
{
    public GeneratorRequirementIncrementData() : this([], [], [], []) { }

    public virtual float[] upgradeableCurrencyForPurchase => currencyLevelForPurchase;
    public virtual float[] cardLevelForAutomation => currencyLevelForAutomation;
    public virtual float[] currencyForPurchase => currencyAmountForPurchase;
    public virtual float[] currencyForAutomation => currencyAmountForAutomation;
}
