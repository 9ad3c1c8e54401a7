using System.Collections;

namespace Game.Online.Platform.Sessions;

/// <summary>
/// Keeps the session alive. The pause before a beat begins when the last one has been answered, however. It is cut short if the
/// beat's answer is needed to tell the time.
/// </summary>
public sealed class Heartbeat(PlatformService platform, CoroutineService coroutineService, int secondsInterval)
{
    private const float ShortestPause = 3;

    public bool IsActive { get; private set; }

    public void Start()
    {
        IsActive = true;
        ScheduleHeartbeat();
    }

    /// <summary>A beat that is already scheduled is still sent.</summary>
    public void Stop() => IsActive = false;

    public void ScheduleHeartbeat()
    {
        if (IsActive)
            coroutineService.StartRoutine(Beat());
    }

    private IEnumerator Beat()
    {
        var due = Time.SinceStart + secondsInterval;
        yield return Wait.RealSeconds(ShortestPause);
        yield return Wait.Until(() => Time.SinceStart >= due || Time.Clock is ServerClock { IsOutdated: true });
        platform.Session.SendHeartbeat().OnCompleted(ScheduleHeartbeat);
    }
}
