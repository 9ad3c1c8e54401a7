using Tickwork;

namespace Game.Idle;

/// <summary>Prices units exactly as the server does: through <see cref="UnitPrice"/>, and without modifiers.</summary>
public sealed class VexorEconomy(ICurrencyManager currencyManager, IModifierManager modifierManager, IEventManager eventManager)
    : Economy(currencyManager, modifierManager, eventManager)
{
    /// <inheritdoc cref="UnitPrice.Estimate"/>
    public static double GeneratorCostEstimate(int count, IGenerator generator) =>
        UnitPrice.For(generator.generatorBalanceData).Estimate(generator.generatorSavedData.generatorUnit, count);

    public override int GetMaxGeneratorUnit(IGenerator generator, bool applyModifiers)
    {
        var (balance, milestones) = (generator.generatorBalanceData, generator.generatorUnitTargetSequence);
        var reached = generator.generatorSavedData.generatorUnitTargetHit;
        if (reached >= milestones.generatorUnitTargets.Length)
            return 0;

        return UnitPrice.For(balance).BuyMax(
            generator.generatorSavedData.generatorUnit,
            currencyManager.GetCurrencyAmount(balance.generatorUnitCurrencyId),
            milestones.GetGeneratorUnitTargetProgression(reached - 1),
            milestones.GetGeneratorUnitTargetProgression(reached));
    }

    public override double GetIncrementGeneratorUnitCost(int value, IGenerator generator, bool applyModifiers) =>
        base.GetIncrementGeneratorUnitCost(value, generator, applyModifiers: false);

    protected override int GetMaxGeneratorUnit(double reserve, double max, IGenerator generator, bool applyModifiers) =>
        UnitPrice.For(generator.generatorBalanceData).Affordable(generator.generatorSavedData.generatorUnit, reserve, (int)max);

    protected override double GetIncrementProgressionCost(double baseProgressionCost, double rampingCoefficient, int value) =>
        new UnitPrice(baseProgressionCost, rampingCoefficient).OfNext(value);
}
