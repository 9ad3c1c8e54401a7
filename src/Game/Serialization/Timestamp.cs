namespace Game.Serialization;

/// <summary>
/// A deadline on the app clock, which counts wall-clock seconds from its first use. It means something only within one run of
/// the program. The default value is undefined: neither complete nor incomplete, and compared as the clock's start.
/// </summary>
public readonly partial struct Timestamp(float value) : IComparable<Timestamp>
{
    private static TimeProvider? _clock;
    private static DateTime _startTime;

    private readonly float _value = value;

    public bool IsDefined { get; } = true;
    public bool IsComplete => IsDefined && SecondsFromNow <= 0;
    public bool IsIncomplete => IsDefined && SecondsFromNow > 0;

    /// <summary>Never below zero.</summary>
    public float SecondsFromNow => Math.Max(0, RawSecondsFromNow);

    /// <summary>Negative once the time has passed.</summary>
    public float RawSecondsFromNow => _value - realtimeSinceStartup;

    public TimeSpan TimeSpanFromNow => TimeSpan.FromSeconds(SecondsFromNow);

    private static float realtimeSinceStartup => OnAppClock(Time.UtcNow);

    // A new host brings its own clock, perhaps months from the last one's, and a float counts months only in whole seconds.
    private static DateTime StartTime
    {
        get
        {
            if (_clock != Time.Clock)
                (_clock, _startTime) = (Time.Clock, Time.UtcNow);
            return _startTime;
        }
    }

    public static Timestamp FromOffset(float offset) => new(realtimeSinceStartup + offset);

    /// <summary>The date-time is taken as UTC, whatever its kind.</summary>
    public static Timestamp FromDateTime(DateTime dateTime) => new(OnAppClock(dateTime));

    public DateTime ToUtcDateTime() => StartTime.AddSeconds(_value);

    public int CompareTo(Timestamp other) => _value.CompareTo(other._value);

    public static bool operator <(Timestamp a, Timestamp b) => a._value < b._value;

    public static bool operator >(Timestamp a, Timestamp b) => a._value > b._value;

    public static bool operator <=(Timestamp a, Timestamp b) => a._value <= b._value;

    public static bool operator >=(Timestamp a, Timestamp b) => a._value >= b._value;

    private static float OnAppClock(DateTime time) => (float)(time - StartTime).TotalSeconds;

    /// <summary>The time between two timestamps, for progress bars.</summary>
    public readonly struct Duration(Timestamp begin, Timestamp end)
    {
        /// <summary>The length in seconds.</summary>
        public float total => Math.Abs(end._value - begin._value);

        public bool IsDefined => begin.IsDefined && end.IsDefined;

        /// <summary>The part of the time that has passed, from 0 to 1.</summary>
        public float PercentComplete => CalcPercentComplete(total);

        /// <summary>
        /// The time that is left, measured against another length; a negative one stands for <see cref="total"/>.
        /// </summary>
        public float CalcPercentComplete(float originalDuration)
        {
            if (!begin.IsComplete)
                return 0;

            var left = end.SecondsFromNow;
            if (left <= 0)
                return 1;
            var length = originalDuration >= 0 ? originalDuration : total;
            return length > 0 ? 1 - left / length : 0;
        }
    }
}
