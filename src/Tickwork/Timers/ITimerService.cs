namespace Tickwork;

/// <summary>The simulation's only clock, and the timers that run on it.</summary>
public interface ITimerService : IService
{
    DateTime now { get; }

    long GetUnixTimeStampInSeconds();
    long GetUnixTimeStampInMilliseconds();

    /// <summary>Starts a timer of <paramref name="duration"/> seconds now.</summary>
    bool Subscribe(ITimerListener listener, float duration, out uint requestId, bool loop);

    /// <summary>
    /// Starts a timer at any time. One that started in the past is evaluated inside this call, after
    /// <paramref name="requestId"/> has been written. False when nothing is left to wait for.
    /// </summary>
    bool Subscribe(ITimerListener listener, float duration, DateTime initialTime, out uint requestId, bool loop);

    /// <summary>Silences a timer; it is removed, and its listener told, when the next tick begins.</summary>
    void Unsubscribe(uint id);

    bool Contains(uint id);
    void Tick(float timeElapsed);
}
