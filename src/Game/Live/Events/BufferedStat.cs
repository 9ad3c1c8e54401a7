using Game.Online.Platform;

namespace Game.Live;

/// <summary>A private statistic of the platform that is sent only when its value changes, also across restarts.</summary>
public sealed class BufferedStat
{
    private readonly PlatformService _platform = ServiceManager.Resolve<PlatformService>();
    private readonly string _statKey;
    private readonly string _prefKey;
    private string _current;

    public BufferedStat(string statKey)
    {
        _statKey = statKey;
        _prefKey = FormattableString.Invariant($"{statKey}_{_platform.User.id}");
        _current = Runtime.Preferences.GetString(_prefKey) ?? "";
    }

    /// <summary>The value is saved only once the platform has it, so the next start repeats a write that failed.</summary>
    public void Set(string value)
    {
        if (value == _current)
            return;

        _current = value;
        _platform.Stats.SetStats("private", new Dictionary<string, string> { [_statKey] = value })
            .Then(_ => Runtime.Preferences.SetString(_prefKey, value));
    }
}
