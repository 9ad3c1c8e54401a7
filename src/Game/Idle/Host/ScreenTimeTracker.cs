using System.Collections;
using System.Globalization;
using Game.Online.Platform;
using Tickwork;

namespace Game.Idle;

/// <summary>
/// Counts how long the current stage has been played, events aside, and reports the minutes as a private statistic.
/// </summary>
public sealed class ScreenTimeTracker(IEventManager eventManager)
{
    private const int FlushPrefsInterval = 60;
    private const int SyncStatInterval = 300;
    private const string CoroutineKey = "screentime";

    private readonly CoroutineService _routineService = ServiceManager.Resolve<CoroutineService>();
    private readonly string _prefKey = $"ScreenTime_{ServiceManager.Resolve<PlatformService>().User.id}";
    private bool _active;
    private double _virtualStartTime;
    private int _lastSync;

    /// <summary>The screen time at which the window was minimised; null while it is not.</summary>
    private float? _suspendedAt;

    public void Load() => eventManager.SubscribeEventListener<StageBeganEvent>(OnStageBegan);

    public void OnSuspend()
    {
        _suspendedAt = GetCurrentScreenTime();
        FlushToPrefs();
    }

    public void OnResume()
    {
        _virtualStartTime = Time.SinceStart - GetCurrentScreenTime();
        _suspendedAt = null;
    }

    public float GetCurrentScreenTime() => _suspendedAt ?? (float)(Time.SinceStart - _virtualStartTime);

    private void OnStageBegan(StageBeganEvent began)
    {
        _routineService.StopAll(CoroutineKey);
        var isEvent = began.stage.stageSavedData is Content { Archetype.IsEvent: true };
        if (isEvent)
            FlushToPrefs();
        _active = !isEvent;
        if (isEvent)
            return;

        var isNew = !began.stage.generators.Any(generator => generator.generatorSavedData.isPurchased);
        if (isNew)
            Runtime.Preferences.SetFloat(_prefKey, 0);
        ReadFromPrefs();
        _routineService.StartNew(CoroutineKey, Count());
        if (isNew)
            SyncToStat();
    }

    private IEnumerator Count()
    {
        while (true)
        {
            if (GetCurrentScreenTime() - _lastSync > SyncStatInterval)
                SyncToStat();
            yield return Yielders.Seconds(FlushPrefsInterval);
            FlushToPrefs();
        }
    }

    private void ReadFromPrefs()
    {
        var stored = Runtime.Preferences.GetFloat(_prefKey);
        _virtualStartTime = Time.SinceStart - stored;
        _suspendedAt = _suspendedAt is null ? null : stored;
        _lastSync = (int)stored / SyncStatInterval * SyncStatInterval;
    }

    private void FlushToPrefs()
    {
        if (_active)
            Runtime.Preferences.SetFloat(_prefKey, GetCurrentScreenTime());
    }

    private void SyncToStat()
    {
        var seconds = (int)GetCurrentScreenTime();
        _lastSync = seconds / SyncStatInterval * SyncStatInterval;
        var minutes = (seconds / 60).ToString(CultureInfo.InvariantCulture);
        ServiceManager.Resolve<PlatformService>().Stats
            .SetStats("private", new Dictionary<string, string> { ["screen_time_in_operation"] = minutes });
    }
}
