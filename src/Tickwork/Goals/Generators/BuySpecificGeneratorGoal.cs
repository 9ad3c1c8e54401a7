/*
 * Completes once the generator named in the record is purchased, either found so on activation or
 * heard through its buy event.
 */
namespace Tickwork;

/// <summary>Buy one particular generator.</summary>
public class BuySpecificGeneratorGoal(
    BuySpecificGeneratorGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : SingleGeneratorGoal<BuySpecificGeneratorGoalData>(data, slot, difficulty, bus)
{
    public override bool canClaim => generator is { generatorSavedData.isPurchased: true };

    /// <summary>
    /// An unpurchased or missing generator gives null, so Activate does not overwrite the saved
    /// progression.
    /// </summary>
    protected override double? Measure() => canClaim ? 1 : null;

    protected override void StartListening() => ListenToGenerator<BuyGeneratorAction>(OnPostBuyGenerator);

    protected virtual void OnPostBuyGenerator(BuyGeneratorAction action) => AddProgress(1);
}
