/*
 * Counts milestones as they are hit, and lowers the target when the stage has too few left.
 * SetGenerators works out the remainder and must run before the target is read.
 */
namespace Tickwork;

/// <summary>Reach a number of further milestones, or all that are left if those are fewer.</summary>
public class HitGeneratorUnitTargetsGoal(
    HitGeneratorUnitTargetsGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
    : AllGeneratorsGoal<HitGeneratorUnitTargetsGoalData>(data, slot, difficulty, bus)
{
    /// <summary>The milestones that were still ahead when the goal was fed.</summary>
    public virtual int remainingGeneratorUnitTargets { get; protected set; }

    public virtual bool notEnoughGeneratorUnitTargets { get; protected set; }

    public override double targetProgression =>
        notEnoughGeneratorUnitTargets ? remainingGeneratorUnitTargets : base.targetProgression;

    public override void SetGenerators(IGenerator[] generators)
    {
        base.SetGenerators(generators);
        // Two generators with 5 milestones each, of which 4 and 3 are hit, leave 1 + 2 = 3. An
        // amount of 5 then becomes a target of 3.
        remainingGeneratorUnitTargets = generators.Sum(generator =>
            generator.generatorUnitTargetSequence.generatorUnitTargets.Length
            - generator.generatorSavedData.generatorUnitTargetHit);
        notEnoughGeneratorUnitTargets = WithDifficulty(data.amount) > remainingGeneratorUnitTargets;
    }

    protected override void StartListening() => Listen<GeneratorUnitTargetHitEvent>(OnPostIncrementGeneratorUnit);

    /// <summary>
    /// One event can cover several milestones: going from index 1 to 3 adds 2.
    /// </summary>
    protected virtual void OnPostIncrementGeneratorUnit(GeneratorUnitTargetHitEvent hit) =>
        AddProgress(hit.newIndex - hit.previousIndex);
}
