/*
 * Tracks one stage's progress as a started flag and an array of goal slots. Beginning and
 * resetting save at once, ascending deletes the stored record, and ResetGoalSequences changes
 * memory only, leaving the saving to its caller.
 */
using System.Text.Json.Serialization;

namespace Tickwork;

/// <summary>Whether a stage has been started, and the state of its goal slots.</summary>
public class StageSavedData(
    bool hasStarted, GoalSequenceSavedData[] goalSequenceSavedData, string savedId, ISerializer? serializer)
    : SavedRecord(savedId, serializer), IStageSavedData
{
    public StageSavedData() : this("", null) { }

    public StageSavedData(string savedId, ISerializer? serializer) : this(false, [], savedId, serializer) { }

    [JsonInclude, JsonPropertyName("_hasStarted")]
    public bool hasStarted { get; protected set; } = hasStarted;

    public IGoalSequenceSavedData[] goalSequenceSavedData => Slots;

    [JsonInclude, JsonPropertyName("_goalSequenceSavedData")]
    private GoalSequenceSavedData[] Slots { get; set; } = goalSequenceSavedData;

    public override void Load()
    {
        // Slots beyond the stored ones are kept from this fresh set: with 2 stored and 3 here, the
        // first 2 are restored and the third starts anew.
        ResetGoalSequences();

        // The stage may have gained slots since the file was written.
        if (Stored<StageSavedData>() is { } stored)
            (hasStarted, Slots) = (stored.hasStarted, [.. stored.Slots, .. Slots.Skip(stored.Slots.Length)]);
    }

    public override void Reset()
    {
        hasStarted = false;
        ResetGoalSequences();
        Save();
    }

    public virtual void BeginStage()
    {
        hasStarted = true;
        Save();
    }

    public virtual void Ascend()
    {
        hasStarted = false;
        foreach (var slot in Slots)
            slot.Ascend();
        Delete();
    }

    /// <summary>
    /// Adds up the slots' goal indexes, so 2, 0 and 1 give 3.
    /// </summary>
    public virtual int GetNumberOfCompletedGoals() => Slots.Sum(slot => slot.goalIndex);

    public virtual void ResetGoalSequences() => Slots = GoalSequenceSavedData.Fresh(Slots.Length);
}
