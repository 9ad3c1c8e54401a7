/*
 * Extends the on/off record with a start time and a running length, which
 * IncrementTimedBoostAction changes and Deactivate sets back, so that a later run does not add to
 * the length of an earlier one.
 */
using System.Text.Json.Serialization;

namespace Tickwork;

/// <summary>Since when a boost runs, and for how long in all.</summary>
public class TimedBoostSavedData(bool isActive, string saveId, ISerializer? serializer)
    : BoostSavedData(isActive, saveId, serializer)
{
    public TimedBoostSavedData() : this("", null) { }

    public TimedBoostSavedData(string savedId, ISerializer? serializer) : this(false, savedId, serializer) { }

    public DateTime startTime { get; private set; } = TimerService.EPOCH;

    /// <summary>
    /// Stores the start as milliseconds since EPOCH and turns it back on reading: 1500 becomes
    /// EPOCH plus 1.5 seconds.
    /// </summary>
    [JsonInclude, JsonPropertyName("_startTimeTotalMs")]
    private double StartTimeTotalMs
    {
        get => (startTime - TimerService.EPOCH).TotalMilliseconds;
        set => startTime = TimerService.EPOCH.AddMilliseconds(value);
    }

    /// <summary>Seconds, counted from <see cref="startTime"/>.</summary>
    [JsonInclude, JsonPropertyName("_duration")]
    public virtual float duration { get; protected set; }

    public override void Deactivate()
    {
        (duration, startTime) = (0, TimerService.EPOCH);
        base.Deactivate();
    }

    public override void Load()
    {
        if (Stored<TimedBoostSavedData>() is { } stored)
            (isActive, startTime, duration) = (stored.isActive, stored.startTime, stored.duration);
    }

    public virtual void IncrementDuration(float duration, float maxDuration)
    {
        // The cap counts from the start as well: with 60 seconds allowed and 20 elapsed the caller
        // passes 80, so 70 + 30 is cut to 80 and leaves 60.
        this.duration = Math.Min(this.duration + duration, maxDuration);
        Save();
    }

    public virtual void SetStartTime(DateTime startTime)
    {
        this.startTime = startTime;
        Save();
    }
}
