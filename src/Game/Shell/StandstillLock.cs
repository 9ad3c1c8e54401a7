using System.Collections;
using Game.Online.Platform;
using Game.Ui;

namespace Game.Shell;

/// <summary>
/// Locks the interface while the game's clock stands still, because the backend has been silent for minutes. The machines stand
/// still too, and the player should learn why. The next reply lifts the lock, and nothing is lost.
/// </summary>
internal static class StandstillLock
{
    public static void Start()
    {
        if (Time.Clock is ServerClock clock)
            ServiceManager.Resolve<CoroutineService>().StartRoutine(Watch(clock));
    }

    private static IEnumerator Watch(ServerClock clock)
    {
        while (true)
        {
            yield return Wait.Until(() => clock.StandsStill);
            using var uiLock = UIMgr.Current.MakeLockScope(clock);
            yield return Wait.Until(() => !clock.StandsStill);
        }
    }
}
