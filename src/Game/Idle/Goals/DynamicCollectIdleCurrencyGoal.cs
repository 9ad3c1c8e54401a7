using Tickwork;

namespace Game.Idle;

/// <summary>Collect what the stage makes in some seconds. The client counts, but the server has set the target.</summary>
public sealed class DynamicCollectIdleCurrencyGoal(
    DynamicCollectIdleCurrencyGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : DynamicCollectCurrencyGoal(data, slot, difficulty, bus)
{
    public override double targetProgression => ((Goal)goalSequenceSavedData).ServerTargetProgression;
}

/// <summary>The record of a <see cref="DynamicCollectIdleCurrencyGoal"/>.</summary>
public sealed class DynamicCollectIdleCurrencyGoalData(
    string id, string? rewardId, string currencyId, double targetAmount, double secondsUntilComplete)
    : DynamicCollectCurrencyGoalData(id, rewardId, currencyId, targetAmount, secondsUntilComplete)
{
    public override IGoal CreateGoal(IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus) =>
        new DynamicCollectIdleCurrencyGoal(this, slot, difficulty, bus);
}
