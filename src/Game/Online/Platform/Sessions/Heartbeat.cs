using System.Collections;

namespace Game.Online.Platform.Sessions;

/// <summary>Keeps the session alive. The pause before a beat begins when the last one has been answered, however.</summary>
public sealed class Heartbeat(PlatformService platform, CoroutineService coroutineService, int secondsInterval)
{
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
        yield return Yielders.Seconds(secondsInterval);
        platform.Session.SendHeartbeat().OnCompleted(ScheduleHeartbeat);
    }
}
