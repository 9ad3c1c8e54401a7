/*
 * Describes a stage by its starting currency, generators, goal sequences and ascension reward, and
 * creates the matching saved state. The getters have no setters, but the arrays are kept by
 * reference, so changes to their elements show through.
 */
namespace Tickwork;

/// <summary>A plain stage record.</summary>
public class StageData(
    string id,
    double startCurrencyAmount,
    string? startCurrencyId,
    GeneratorStageData[] generatorStageData,
    GoalDataSequence[] goalDataCollections,
    int numberOfGoalsRequired,
    string? ascensionRewardId) : IStageData
{
    public StageData(string id = "") : this(id, 0, null, [], [], 0, null) { }

    /// <summary>
    /// The copy takes its own id but shares the three-part content of generators, goals and reward
    /// with the source, arrays included.
    /// </summary>
    public StageData(StageData other) : this(
        FreshId.Next(),
        other.startCurrencyAmount,
        other.startCurrencyId,
        other.generatorStageDatas,
        other.goalDataSequences,
        other.numberOfGoalsRequired,
        other.ascensionRewardId)
    {
    }

    public virtual string id { get; } = id;
    public virtual string modifiableId => id;
    public virtual bool isContentSpecific => true;
    public virtual double startCurrencyAmount { get; } = startCurrencyAmount;
    public virtual string? startCurrencyId { get; } = startCurrencyId;
    public virtual GeneratorStageData[] generatorStageDatas { get; } = generatorStageData;
    public virtual GoalDataSequence[] goalDataSequences { get; } = goalDataCollections;
    public virtual int numberOfGoalsRequired { get; } = numberOfGoalsRequired;
    public virtual string? ascensionRewardId { get; } = ascensionRewardId;

    /// <summary>
    /// The saved state starts as not begun, with the slot count taken from the goal sequences:
    /// three sequences pass 3 to Fresh.
    /// </summary>
    public virtual ISavedData CreateSavedData(string savedId, ISerializer serializer) =>
        new StageSavedData(false, GoalSequenceSavedData.Fresh(goalDataSequences.Length), savedId, serializer);
}
