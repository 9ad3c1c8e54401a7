using Tickwork;

namespace Varrow.Tools.Climb;

/// <summary>A running generator as a buyer sees it: what more of it would cost, and what that would make.</summary>
internal sealed class Machine(IGenerator generator, IModifierManager modifiers)
{
    public IGenerator Generator => generator;

    public int Units => generator.generatorSavedData.generatorUnit;

    public bool IsAutomated => generator.IsAutomated();

    public bool IsManual => Units > 0 && !IsAutomated;

    public bool MayBeAutomated => !IsAutomated && generator.MeetsAutomationUnlockRequirements();

    /// <summary>The numbers of units at which the next milestones are reached.</summary>
    public IEnumerable<int> MilestonesAhead => generator.generatorUnitTargetSequence.generatorUnitTargets
        .Skip(Reached).Select(milestone => milestone.generatorUnitTargetData.generatorUnitAmount);

    private int Reached => generator.generatorSavedData.generatorUnitTargetHit;

    /// <summary>Everything that is still to pay until there are that many units.</summary>
    public double PriceOfReaching(int units) =>
        (Units == 0 ? generator.costToBuy : 0) + UnitPrice.For(generator.generatorBalanceData).OfMany(Units, units - Units);

    /// <summary>The payout per second with that many units.</summary>
    /// <param name="units">No fewer than there are.</param>
    /// <param name="pause">How long each finished cycle waits for the player's hand.</param>
    public double Rate(int units, double pause)
    {
        var balance = generator.generatorBalanceData;
        var (payout, cycle) = (units * balance.basePayout, generator.speed);
        modifiers.ApplyModifiers<GeneratorPayoutModifierCategoryData>(generator, ref payout);

        var bonus = balance.modifierDatas[0];
        var reachedThen = generator.generatorUnitTargetSequence.GetGeneratorUnitTargetLevel(Reached, units);
        var gain = AmountAt(reachedThen) / AmountAt(Reached);
        pause = IsAutomated ? 0 : pause;
        return bonus.modifierCategoryData is GeneratorSpeedModifierCategoryData
            ? payout / (cycle / gain + pause)
            : payout * gain / (cycle + pause);

        double AmountAt(int milestones) => milestones == 0 ? 1 : bonus.GetAmount(milestones - 1);
    }
}
