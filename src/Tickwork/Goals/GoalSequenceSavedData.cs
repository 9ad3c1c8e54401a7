/*
 * Keeps which goal a slot is at and how far it has come, with the progression capped at the
 * dynamic target. A new or claimed slot has a target of 0, so SetTargetProgression has to come
 * before any progress can register.
 */
using System.Text.Json.Serialization;

namespace Tickwork;

/// <summary>A goal slot's state, written as part of its stage's record.</summary>
public class GoalSequenceSavedData(int slotIndex, int goalIndex, double progression, double dynamicTargetProgression)
    : IGoalSequenceSavedData
{
    /// <summary>
    /// System.Text.Json uses this constructor and then fills in the values through the setters.
    /// </summary>
    public GoalSequenceSavedData() : this(0) { }

    public GoalSequenceSavedData(int slotIndex) : this(slotIndex, 0, 0, 0) { }

    /// <summary>
    /// JsonInclude is needed because the setter is not public; the fixed name ties the value to
    /// existing saves.
    /// </summary>
    [JsonInclude, JsonPropertyName("_slotIndex")]
    public virtual int slotIndex { get; protected set; } = slotIndex;

    [JsonInclude, JsonPropertyName("_goalIndex")]
    public virtual int goalIndex { get; protected set; } = goalIndex;

    [JsonInclude, JsonPropertyName("_progression")]
    public virtual double progression { get; protected set; } = progression;

    [JsonInclude, JsonPropertyName("_dynamicTargetProgression")]
    public virtual double dynamicTargetProgression { get; protected set; } = dynamicTargetProgression;

    public virtual void Progress(double value) => SetProgression(progression + value);

    /// <summary>
    /// With a target of 10 and a progression of 8, adding 5 gives 10. There is no lower bound.
    /// </summary>
    public virtual void SetProgression(double value) => progression = Math.Min(value, dynamicTargetProgression);

    /// <summary>
    /// A lower target pulls the progression down with it; a higher one leaves it as it is.
    /// </summary>
    public virtual void SetTargetProgression(double targetProgression) =>
        (dynamicTargetProgression, progression) = (targetProgression, Math.Min(progression, targetProgression));

    public virtual void Claim() => (goalIndex, progression, dynamicTargetProgression) = (goalIndex + 1, 0, 0);

    /// <summary>
    /// Goes back to the first goal but keeps slotIndex.
    /// </summary>
    public virtual void Ascend() => (goalIndex, progression, dynamicTargetProgression) = (0, 0, 0);

    /// <summary>
    /// Slots are numbered from 0, so 3 gives 0, 1 and 2; 0 gives an empty array, and a negative
    /// number throws.
    /// </summary>
    internal static GoalSequenceSavedData[] Fresh(int slots) =>
        [.. Enumerable.Range(0, slots).Select(slotIndex => new GoalSequenceSavedData(slotIndex))];
}
