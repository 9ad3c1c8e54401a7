/*
 * Works out payouts, cycle lengths and prices from a generator's balance and saved records. The
 * public methods share one pattern: a protected formula gives the raw figure, then the modifier
 * manager changes it by reference if the caller asks for modifiers. The search for affordable
 * units runs on the same price method that charges for them, so both follow one formula. No
 * results are kept here; Generator caches its payout and speed itself. Refusals go through Refuse,
 * which reports to the event manager and returns 0, so callers must be ready for a 0 that is not a
 * real figure.
 */
namespace Tickwork;

/// <summary>The formulas of the simulation. A question that has no answer is reported and answered with 0.</summary>
public class Economy(ICurrencyManager currencyManager, IModifierManager modifierManager, IEventManager eventManager) : IEconomy
{
    protected ICurrencyManager currencyManager { get; } = currencyManager;
    protected IModifierManager modifierManager { get; } = modifierManager;
    protected IEventManager eventManager { get; } = eventManager;

    public virtual void Load(Action<IService>? callback = null) => callback?.Invoke(this);

    public virtual void Cleanup() { }

    public virtual double GetPayout(IGenerator generator) => GetPayout(generator, false);

    public virtual double GetPayout(IGenerator generator, bool applyModifiers) => GetPayout(generator, applyModifiers, 0);

    /// <summary>
    /// The extra levels reach only the modifiers; the unit count is the saved one. With 10 units
    /// and a base payout of 3 the modifiers start from 30.
    /// </summary>
    public virtual double GetPayout(IGenerator generator, bool applyModifiers, int additionalLevels)
    {
        var payout = GetPayout(generator.generatorBalanceData.basePayout, generator.generatorSavedData.generatorUnit);
        if (applyModifiers)
            modifierManager.ApplyModifiers<GeneratorPayoutModifierCategoryData>(generator, ref payout, additionalLevels);
        return payout;
    }

    public virtual double GetSpeed(IGenerator generator) => GetSpeed(generator, false);

    public virtual double GetSpeed(IGenerator generator, bool applyModifiers) => GetSpeed(generator, applyModifiers, 0);

    public virtual double GetSpeed(IGenerator generator, bool applyModifiers, int additionalLevels)
    {
        var speed = GetSpeed(generator.generatorBalanceData.baseSpeed, generator.generatorSavedData.generatorUnit);
        if (applyModifiers)
            modifierManager.ApplyModifiers<GeneratorSpeedModifierCategoryData>(generator, ref speed, additionalLevels);

        // The test is made after the modifiers, since they can push the length to 0 or below. NaN
        // fails the comparison too and is refused. Callers that divide by the speed must check for
        // 0, as payoutCurrencyPerSecond does.
        return speed > 0 ? speed : Refuse(new InvalidGeneratorSpeedException(
            $"Invalid generator speed. Generator: {generator.generatorData.id} with a speed of {speed}."));
    }

    public virtual int GetMaxGeneratorUnit(IGenerator generator, bool applyModifiers)
    {
        var reserve = currencyManager.GetCurrencyAmount(generator.generatorBalanceData.generatorUnitCurrencyId);
        var milestones = generator.generatorUnitTargetSequence;
        var level = generator.generatorSavedData.generatorUnitTargetHit;
        // Past the last milestone there is no target to count towards, so the answer is 0 even
        // with currency left.
        if (level >= milestones.generatorUnitTargets.Length)
            return 0;

        var next = milestones.GetGeneratorUnitTargetProgression(level);
        // Units still missing to the next milestone: with 18 held and a target of 25 this is 7. If
        // the reserve exceeds their price, no search is needed.
        var rest = next - generator.generatorSavedData.generatorUnit;
        if (reserve > GetIncrementGeneratorUnitCost(rest, generator, applyModifiers))
            return rest;

        // The full distance between the two milestones bounds the search. At level 0 this asks the
        // sequence for index -1, so the sequence must have an answer for that.
        var band = next - milestones.GetGeneratorUnitTargetProgression(level - 1);
        return GetMaxGeneratorUnit(reserve, band, generator, applyModifiers);
    }

    public virtual double GetIncrementGeneratorUnitCost(int value, IGenerator generator, bool applyModifiers)
    {
        var cost = GetIncrementGeneratorUnitCost(value, generator.generatorBalanceData, generator.generatorSavedData);
        if (applyModifiers)
            modifierManager.ApplyModifiers<GeneratorUnitCostModifierCategoryData>(generator, ref cost);
        return cost;
    }

    public virtual double GetAscensionPower(IStage stage, bool applyModifiers)
    {
        // Power has no base value: it is built up by modifiers alone and stays 0 without them.
        double power = 0;
        if (applyModifiers)
            modifierManager.ApplyModifiers<AscensionPowerModifierCategoryData>(stage, ref power);
        return power;
    }

    protected virtual double GetPayout(double basePayout, int generatorUnit) => generatorUnit * basePayout;

    /// <summary>
    /// The unit count has no effect here, but an override can use it.
    /// </summary>
    protected virtual double GetSpeed(double baseSpeed, int generatorUnit) => baseSpeed;

    /// <summary>The most units that the reserve pays for, and fewer than <paramref name="max"/>.</summary>
    protected virtual int GetMaxGeneratorUnit(double reserve, double max, IGenerator generator, bool applyModifiers)
    {
        // More units cost more, so the limit can be closed in on.
        var (affordable, tooMany) = (0, (int)Math.Ceiling(max));
        // Invariant: affordable can be paid for (0 trivially), tooMany is treated as out of reach.
        // With a max of 10 and money for 6, the pair goes (0,10), (5,10), (5,7), (6,7) and 6 is
        // returned. The gap is at least 2 inside the loop, so count is at least 1 and the price
        // method does not refuse it.
        while (tooMany - affordable > 1)
        {
            var count = affordable + (tooMany - affordable) / 2;
            if (GetIncrementGeneratorUnitCost(count, generator, applyModifiers) <= reserve)
                affordable = count;
            else
                tooMany = count;
        }
        return affordable;
    }

    protected virtual double GetIncrementGeneratorUnitCost(
        int value, IGeneratorBalanceData generatorBalanceData, IGeneratorSavedData generatorSavedData)
    {
        if (value <= 0)
            return Refuse(new InvalidGeneratorUnitException("Attempting to get the cost of an invalid generatorUnit value."));

        var (baseCost, ramping) = UnitPrice.For(generatorBalanceData);
        double cost = 0;
        // Each unit is priced by the number held before it: 3 units on top of 5 are priced at 5, 6
        // and 7. Once the sum overflows to infinity no later price can make it finite again, so
        // the loop stops early instead of running through a huge value.
        for (var i = 0; i < value && double.IsFinite(cost); i++)
            cost += GetIncrementProgressionCost(baseCost, ramping, generatorSavedData.generatorUnit + i);
        return cost;
    }

    /// <summary>The price of one more unit for a generator that holds <paramref name="value"/>.</summary>
    protected virtual double GetIncrementProgressionCost(double baseProgressionCost, double rampingCoefficient, int value) =>
        value > 0
            ? new UnitPrice(baseProgressionCost, rampingCoefficient).OfNext(value)
            : Refuse(new InvalidGeneratorUnitException(
                "Attempting to get increment progression cost when the current generator unit is 0"));

    /// <summary>
    /// Returning double lets a formula report and answer in one expression.
    /// </summary>
    private double Refuse(Exception reason)
    {
        eventManager.Report(this, reason);
        return 0;
    }
}
