namespace Engine;

/// <summary>The clocks of the game. They all come from the host, so that a headless run decides what time it is.</summary>
public static class Time
{
    public const float FixedStep = 0.02f;

    /// <summary>
    /// The most by which scaled time goes on in a frame, so that after a hitch animations stumble rather than skip.
    /// </summary>
    public const float LongestFrame = 1f / 3;

    /// <summary>
    /// The highest speed of time and of animations: a frame works through every step and round that it covers, and has to end.
    /// </summary>
    public const float HighestSpeed = 1000;

    private static long _start = TimeProvider.System.GetTimestamp();
    private static long _lastFrame;
    private static double _unspent;

    /// <summary>The host's clock, for code that takes its clock as an argument.</summary>
    public static TimeProvider Clock { get; private set; } = TimeProvider.System;

    public static DateTime UtcNow => Clock.GetUtcNow().UtcDateTime;

    /// <summary>The number of the current frame; 0 before the first.</summary>
    public static int Frame { get; private set; }

    /// <summary>How fast scaled time runs; at 0 it stands still.</summary>
    public static float Scale { get; set => field = value.Within(0, HighestSpeed); } = 1;

    /// <summary>Scaled seconds since the last frame.</summary>
    public static float Delta { get; private set; }

    /// <summary>Real seconds since the last frame, however many.</summary>
    public static float UnscaledDelta { get; private set; }

    /// <summary>Scaled seconds from the start to this frame.</summary>
    public static double SinceStart { get; private set; }

    /// <summary>Real seconds since the start. Setting the computer's clock does not move it.</summary>
    public static double RealSinceStart => Clock.GetElapsedTime(_start).TotalSeconds;

    /// <summary>
    /// Real seconds from the start to this frame, as the player has seen them: a frame that hangs counts as
    /// <see cref="LongestFrame"/>. In a minimised window frames are seconds long, and count in full.
    /// </summary>
    internal static double SeenSinceStart { get; private set; }

    internal static void Start(TimeProvider clock)
    {
        Clock = clock;
        _start = _lastFrame = clock.GetTimestamp();
        (Frame, Scale, Delta, UnscaledDelta, SinceStart, SeenSinceStart, _unspent) = (0, 1, 0, 0, 0, 0, 0);
    }

    internal static void BeginFrame()
    {
        var now = Clock.GetTimestamp();
        var elapsed = Clock.GetElapsedTime(_lastFrame, now).TotalSeconds;
        var scaled = Math.Min(elapsed, LongestFrame) * Scale;
        _lastFrame = now;
        _unspent += scaled;

        Frame++;
        UnscaledDelta = (float)elapsed;
        Delta = (float)scaled;
        SinceStart += scaled;
        SeenSinceStart += Runtime.IsPaused ? elapsed : Math.Min(elapsed, LongestFrame);
    }

    internal static bool TakeFixedStep()
    {
        if (_unspent < FixedStep)
            return false;

        _unspent -= FixedStep;
        return true;
    }
}
