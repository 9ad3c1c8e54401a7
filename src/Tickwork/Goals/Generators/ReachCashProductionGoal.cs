/*
 * Recomputes the income of the automated generators when a payout, a speed or a state changes, and
 * raises the saved progression to it if it is higher. The slot's own cap still applies.
 */
namespace Tickwork;

/// <summary>Have the automated generators earn so much per second. It keeps the best rate seen at any change.</summary>
public class ReachCashProductionGoal : AllGeneratorsGoal<ReachCashProductionGoalData>
{
    public ReachCashProductionGoal(
        ReachCashProductionGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
        : base(data, slot, difficulty, bus) => CheckAmount();

    /// <summary>Unlike the other goals, it keeps its generators.</summary>
    public override void Deactivate() => StopListening();

    protected override void StartListening()
    {
        Listen<GeneratorPayoutChangedEvent>(ReCalculate);
        Listen<GeneratorSpeedChangedEvent>(ReCalculate);
        Listen<GeneratorStateChangedEvent>(GeneratorChangedState);
    }

    /// <summary>
    /// Takes the base event type so that one method can serve several events.
    /// </summary>
    protected virtual void ReCalculate(GeneratorEvent cause)
    {
        var production = generators
            .Where(generator => generator.IsAutomated())
            .Sum(generator => generator.payoutCurrencyPerSecond);
        // Only the difference is added. At a progression of 40, a rate of 55 adds 15, while a rate
        // of 30 is ignored.
        var gain = production - goalSequenceSavedData.progression;
        if (gain <= 0)
            return;

        goalSequenceSavedData.Progress(gain);
        if (isComplete)
            Deactivate();
        AnnounceProgress();
    }

    private void GeneratorChangedState(GeneratorStateChangedEvent changed)
    {
        // Reacts only to entering AutoCollect; leaving it, or staying in it, does not trigger a
        // recount.
        if (changed is { currentState: GeneratorStateType.AutoCollect, previousState: not GeneratorStateType.AutoCollect })
            ReCalculate(changed);
    }
}
