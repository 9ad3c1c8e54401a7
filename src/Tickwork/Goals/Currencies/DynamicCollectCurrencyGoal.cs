/*
 * Sets its target from the generators' production instead of a fixed amount, then counts earnings
 * as its base class does. SetGenerators must come before the target is first worked out, and
 * CreateGoalAction then hands that target to the slot.
 */
namespace Tickwork;

/// <summary>Earn what the bought generators make in a number of seconds, at the rate they had when the goal came up.</summary>
public class DynamicCollectCurrencyGoal : CollectCurrencyGoal, IGeneratorGoal, IDynamicGoal
{
    private readonly double _seconds;

    public DynamicCollectCurrencyGoal(
        DynamicCollectCurrencyGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
        : base(data, slot, difficulty, bus)
    {
        _seconds = data.secondsUntilComplete;
        CheckAmount();
        if (_seconds <= 0)
            ReportBadData("the seconds from the goal data must be greater than 0");
    }

    public virtual IGenerator[] generators { get; protected set; } = [];

    /// <summary>
    /// A positive target in the slot wins, so generators bought later do not move it.
    /// </summary>
    public override double targetProgression => goalSequenceSavedData.dynamicTargetProgression > 0
        ? goalSequenceSavedData.dynamicTargetProgression
        : GenerateDynamicTargetProgression();

    public virtual void SetGenerators(IGenerator[] generators) => this.generators = generators;

    public virtual double GenerateDynamicTargetProgression()
    {
        // The comparison relies on WaitToBuy being the lowest enum value. Generators that pay 3
        // and 2 a second, over 60 seconds, give 300 before difficulty.
        var production = generators
            .Where(generator => generator.generatorStateType > GeneratorStateType.WaitToBuy)
            .Where(generator => generator.generatorBalanceData.payoutCurrencyId == data.currencyId)
            .Sum(generator => generator.payoutCurrencyPerSecond);
        if (production <= 0)
            ReportBadData("calculated sum of all the purchased generators' payout is less than or equal to 0");
        return WithDifficulty(production * _seconds);
    }
}
