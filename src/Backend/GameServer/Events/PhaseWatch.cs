using Backend.Definitions.Events;
using Backend.GameServer.Notices;
using Backend.Platform.Realtime;

namespace Backend.GameServer.Events;

/// <summary>
/// Tells all clients when a recurring event has moved on to another phase, since they do not poll the feed. It compares the
/// phases of now with those of its last look, and so also notices a clock that jumps or a computer that has slept.
/// </summary>
internal sealed class PhaseWatch : IDisposable
{
    private static readonly TimeSpan Interval = TimeSpan.FromSeconds(1);

    private readonly Lock _gate = new();
    private readonly Realm _realm;
    private readonly ITimer _timer;
    private List<(long Edition, bool IsRunning)> _phases;

    public PhaseWatch(Realm realm)
    {
        _realm = realm;
        _phases = CurrentPhases();
        _timer = realm.Clock.CreateTimer(_ => Look(), null, Interval, Interval);
    }

    /// <summary>
    /// The realtime topics of a change: the feed is out of date, and with it the promotions on the bulletin board.
    /// </summary>
    public static IReadOnlyList<string> Topics { get; } = ["event.phase", AnnouncementFeature.RefreshTopic];

    public void Look()
    {
        lock (_gate)
        {
            var phases = CurrentPhases();
            if (phases.SequenceEqual(_phases))
                return;

            _phases = phases;
            foreach (var topic in Topics)
                _realm.Realtime.Publish(Channels.Game, topic, new object());
        }
    }

    public void Dispose() => _timer.Dispose();

    private List<(long, bool)> CurrentPhases()
    {
        var now = _realm.Now;
        var races = _realm.Catalog.All<RecurringEvent>().Select(recurring => recurring.RaceAt(now));
        return [.. races.Select(race => (race.Number, race.IsRunningAt(now)))];
    }
}
