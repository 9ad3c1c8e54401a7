/*
 * Keeps a generator's progress and writes it through the SavedRecord base. Changes go through
 * methods that alter the values and then save, except Ascend, which deletes the stored record.
 * Load copies a stored record into this object, so references held by a Generator stay valid.
 * Units and milestones move together in IncrementGeneratorUnit.
 */
using System.Text.Json.Serialization;

namespace Tickwork;

/// <summary>A generator's units, milestones, automation and the start of its running cycle.</summary>
public class GeneratorSavedData(
    bool isUnlocked,
    int generatorUnit,
    bool isAutomated,
    int generatorUnitTargetHit,
    DateTime startProducingTime,
    string savedId,
    ISerializer? serializer) : SavedRecord(savedId, serializer), IGeneratorSavedData
{
    /// <summary>
    /// System.Text.Json uses a public parameterless constructor when there is one, then fills in
    /// the marked properties.
    /// </summary>
    public GeneratorSavedData() : this(false, 0, false, 0, TimerService.EPOCH, "", null) { }

    public GeneratorSavedData(string savedId, ISerializer? serializer)
        : this(false, 0, false, 0, DateTime.MinValue, savedId, serializer) { }

    /// <summary>
    /// The JSON names are the storage format: renaming one makes existing records lose that value
    /// on load.
    /// </summary>
    [JsonInclude, JsonPropertyName("_isUnlocked")]
    public bool isUnlocked { get; protected set; } = isUnlocked;

    [JsonInclude, JsonPropertyName("_generatorUnit")]
    public int generatorUnit { get; protected set; } = generatorUnit;

    [JsonInclude, JsonPropertyName("_isAutomated")]
    public bool isAutomated { get; protected set; } = isAutomated;

    [JsonInclude, JsonPropertyName("_generatorUnitTargetHit")]
    public int generatorUnitTargetHit { get; protected set; } = generatorUnitTargetHit;

    public DateTime startProducingTime { get; protected set; } = startProducingTime;
    public bool isPurchased => generatorUnit > 0;

    /// <summary>
    /// Stores the start as milliseconds since the epoch and restores startProducingTime through the
    /// setter: 1500 becomes the epoch plus 1.5 seconds.
    /// </summary>
    [JsonInclude, JsonPropertyName("_startProductionTotalMs")]
    private double StartProductionTotalMs
    {
        get => (startProducingTime - TimerService.EPOCH).TotalMilliseconds;
        set => startProducingTime = TimerService.EPOCH.AddMilliseconds(value);
    }

    public override void Load()
    {
        // With nothing stored the current values stay. A new field must be added to the copies
        // below, or it is lost on loading.
        if (Stored<GeneratorSavedData>() is not { } stored)
            return;

        isUnlocked = stored.isUnlocked;
        generatorUnit = stored.generatorUnit;
        isAutomated = stored.isAutomated;
        generatorUnitTargetHit = stored.generatorUnitTargetHit;
        startProducingTime = stored.startProducingTime;
    }

    public override void Reset()
    {
        // StartOver leaves the unlock alone, so it is cleared here; Ascend keeps it.
        isUnlocked = false;
        StartOver(DateTime.MinValue);
        Save();
    }

    public virtual GeneratorUnitTargetProgression BuyGenerator(IGeneratorUnitTargetSequence sequence) =>
        IncrementGeneratorUnit(1, sequence);

    public virtual GeneratorUnitTargetProgression IncrementGeneratorUnit(int value, IGeneratorUnitTargetSequence sequence)
    {
        // The units are raised first because the milestone is looked up for the new total: 24 plus
        // 1 is looked up as 25. The value is not checked here; Generator refuses anything below 1
        // before queueing its action.
        generatorUnit += value;
        generatorUnitTargetHit = sequence.GetGeneratorUnitTargetLevel(generatorUnitTargetHit, generatorUnit);
        Save();
        return GetGeneratorUnitTargetProgression(sequence);
    }

    /// <summary>
    /// Gives the last milestone reached, the next one and the units held. With none reached, the
    /// sequence is asked for index -1.
    /// </summary>
    public virtual GeneratorUnitTargetProgression GetGeneratorUnitTargetProgression(IGeneratorUnitTargetSequence sequence) =>
        new(sequence.GetGeneratorUnitTargetProgression(generatorUnitTargetHit - 1),
            sequence.GetGeneratorUnitTargetProgression(generatorUnitTargetHit),
            generatorUnit);

    public virtual void Unlock()
    {
        isUnlocked = true;
        Save();
    }

    public virtual void Automate()
    {
        isAutomated = true;
        Save();
    }

    public virtual void BeginProduction(DateTime dateTime)
    {
        startProducingTime = dateTime;
        Save();
    }

    public virtual void Ascend()
    {
        // Clears the values in memory and removes the stored record instead of saving zeros.
        StartOver(TimerService.EPOCH);
        Delete();
    }

    private void StartOver(DateTime start) =>
        (generatorUnit, isAutomated, generatorUnitTargetHit, startProducingTime) = (0, false, 0, start);
}
