using Tickwork;

namespace Game.Tutorial;

/// <summary>Searches among the generators of a stage. Of equals, the earlier one is chosen.</summary>
public static class StageTargetExtensions
{
    /// <summary>
    /// A unit is worth buying if it pays for itself in at most this many times the seconds that it takes to earn the price for
    /// which the player saves. That is more than 1 because the unit goes on earning for the goals after that.
    /// </summary>
    private const double Foresight = 3;

    /// <summary>
    /// What helps to save for a price: buying a unit that is worth it, or else emptying a generator. In the other order, whoever
    /// clicks slowly would never buy, since by the next look there is always a full generator again.
    /// </summary>
    public static Target SaveFor(this IStage stage, double price) =>
        stage.TargetMostValuableIncrement(price, out var target) || stage.TargetBiggestCollect(out target) ? target : Target.None;

    public static bool TargetBiggestCollect(this IStage stage, out Target target) =>
        Best(stage, TargetType.GeneratorCollect, static generator => generator.CanCollect() ? generator.payout : 0, out target);

    /// <summary>
    /// The unit that pays for itself soonest, if it is worth buying while the player saves for <paramref name="price"/>. One that
    /// cannot be paid yet is worth waiting for, so no other is found in its place.
    /// </summary>
    public static bool TargetMostValuableIncrement(this IStage stage, double price, out Target target)
    {
        var income = 0.0;
        foreach (var generator in stage.generators)
            income += generator.payoutCurrencyPerSecond;

        if (Best(stage, TargetType.GeneratorUnits, ReturnOnUnit, out target)
            && ReturnOnUnit(stage.generators[target.index]) * Foresight > income / price
            && stage.generators[target.index].CanIncrementGeneratorUnit(1))
            return true;

        target = Target.None;
        return false;
    }

    public static bool TargetNextBuildableGenerator(this IStage stage, out Target target) =>
        Best(stage, TargetType.GeneratorBuild, static generator => generator.CanBuy() ? 1 : 0, out target);

    /// <summary>The cheapest unit.</summary>
    public static bool TargetIncrement(this IStage stage, out Target target) => Best(
        stage, TargetType.GeneratorUnits,
        static each => HasUnitTargetAhead(each) && each.CanIncrementGeneratorUnit(1) ? 1 / each.PriceOfNext() : 0,
        out target);

    /// <summary>The price of the next unit, which for the first is that of the generator.</summary>
    public static double PriceOfNext(this IGenerator generator) => generator.generatorSavedData.generatorUnit is > 0 and var units
        ? UnitPrice.For(generator.generatorBalanceData).OfNext(units)
        : generator.costToBuy;

    /// <summary>The share of its price that one more unit earns in a second.</summary>
    private static double ReturnOnUnit(IGenerator generator) =>
        generator.generatorSavedData.generatorUnit is > 0 and var units && HasUnitTargetAhead(generator)
            ? generator.payoutCurrencyPerSecond / units / generator.PriceOfNext()
            : 0;

    private static bool HasUnitTargetAhead(IGenerator generator) =>
        generator.generatorSavedData.generatorUnitTargetHit < generator.generatorUnitTargetSequence.generatorUnitTargets.Length;

    /// <summary>Finds the generator with the highest score above 0.</summary>
    private static bool Best(IStage stage, TargetType control, Func<IGenerator, double> scoreOf, out Target target)
    {
        target = Target.None;
        var highest = 0.0;
        for (var index = 0; index < stage.generators.Length; index++)
        {
            if (scoreOf(stage.generators[index]) is var score && score > highest)
                (target, highest) = (new Target(control, index), score);
        }

        return highest > 0;
    }
}
