using System.Collections;

namespace Engine;

/// <summary>Something that a routine can yield to wait for. It is asked at once, and then once a frame.</summary>
public interface IWait
{
    bool KeepWaiting { get; }
}

/// <summary>The points of a frame at which routines go on.</summary>
internal enum Moment { Frame, FixedStep, EndOfFrame }

/// <summary>
/// What a routine yields to wait for time to pass; <c>null</c> waits for the next frame. A wait holds no running time,
/// so any number of routines may share one.
/// </summary>
public sealed class Wait
{
    private Wait() { }

    /// <summary>Waits until this frame has been drawn.</summary>
    public static Wait EndOfFrame { get; } = new() { Moment = Moment.EndOfFrame };

    public static Wait FixedStep { get; } = new() { Moment = Moment.FixedStep };

    public float Duration { get; private init; }

    internal bool IsRealTime { get; private init; }

    internal Moment Moment { get; private init; }

    /// <summary>Waits so many seconds of scaled time, which may stand still.</summary>
    public static Wait Seconds(float seconds) => new() { Duration = seconds.Within(0) };

    /// <summary>
    /// Waits so many seconds, which stand still while the computer sleeps or a frame hangs: for moments on the screen. Use
    /// <see cref="UntilDate"/> for what falls due on a date.
    /// </summary>
    public static Wait RealSeconds(float seconds) => new() { Duration = seconds.Within(0), IsRealTime = true };

    public static IWait Until(Func<bool> condition) => new Condition(condition);

    /// <summary>
    /// Waits until <see cref="Time.UtcNow"/> has reached a date, which may pass while the computer sleeps. Also for one that has
    /// passed, it waits a frame.
    /// </summary>
    public static IEnumerator UntilDate(DateTime date)
    {
        do
            yield return null;
        while (Time.UtcNow < date);
    }

    private sealed class Condition(Func<bool> isMet) : IWait
    {
        public bool KeepWaiting => !isMet();
    }
}
