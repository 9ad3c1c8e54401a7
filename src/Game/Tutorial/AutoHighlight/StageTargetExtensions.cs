using Tickwork;

namespace Game.Tutorial;

/// <summary>Searches among the generators of a stage. Of equals, the earlier one is chosen.</summary>
public static class StageTargetExtensions
{
    public static bool TargetBiggestCollect(this IStage stage, out Target target) =>
        Best(stage, TargetType.GeneratorCollect, static generator => generator.CanCollect() ? generator.payout : 0, out target);

    public static bool TargetMostValuableIncrement(this IStage stage, out Target target) => Best(
        stage, TargetType.GeneratorUnits,
        static generator => IsWorthAUnit(generator) ? generator.generatorBalanceData.basePayout : 0, out target);

    public static bool TargetNextBuildableGenerator(this IStage stage, out Target target) =>
        Best(stage, TargetType.GeneratorBuild, static generator => generator.CanBuy() ? 1 : 0, out target);

    public static bool TargetIncrement(this IStage stage, out Target target) =>
        Best(stage, TargetType.GeneratorUnits, static generator => IsWorthAUnit(generator) ? 1 : 0, out target);

    /// <summary>Whether a unit can be bought, and a unit target is still ahead.</summary>
    private static bool IsWorthAUnit(IGenerator generator) =>
        generator.generatorSavedData.generatorUnitTargetHit < generator.generatorUnitTargetSequence.generatorUnitTargets.Length
        && generator.CanIncrementGeneratorUnit(1);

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
