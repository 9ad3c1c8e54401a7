using Game.Online.GameServer;
using Game.Online.Platform.Events;
using Game.Serialization;

namespace Game.Live;

/// <summary>
/// The starter event, which the game server runs for each player alone. Its <see cref="View"/> looks like an event of the
/// platform in its main phase, so that screens and services need to know only one kind.
/// </summary>
public sealed class PseudoEvent : ISerializeIdentifiable, IDeletable
{
    // Everywhere an event counts as entered once it has a leaderboard, though this one never shows any.
    private const string EnteredMarker = "fake";

    public long id;
    public Timestamp endsAt;
    public bool started;
    public string contentSymbol = "";
    public RewardThreshold[] scoreRewards = [];
    public double score;

    public long SerializationID => id;

    /// <summary>Null until the first load, which also fixes its operation and its rewards.</summary>
    public EventView? View { get; private set; }

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("id", ref id);
        s.SerializeTimestamp("end_in", ref endsAt);
        s.Serialize("started", ref started);
        s.Serialize("content_symbol", ref contentSymbol);
        s.SerializeArray("score_rewards", ref scoreRewards);
        s.Serialize("score", ref score);
        UpdateView();
    }

    public void AfterDelete() => EventBuffer.TryNotify(typeof(PseudoEvent));

    private void UpdateView()
    {
        View ??= CreateView();
        View.score = score;
        View.endTime = endsAt.ToUtcDateTime();
        View.leaderboardId = started ? EnteredMarker : null;
    }

    private EventView CreateView()
    {
        var phase = new EventPhase
        {
            name = EventExtensions.MainPhase,
            rules = [new EventRule(EventExtensions.ContentRule, contentSymbol)],
        };
        return new EventView
        {
            id = "pseudo_event",
            name = "Pseudo Event",
            scoreRewards = [.. scoreRewards.Select(threshold => threshold.IntoEventReward())],
            currentPhase = phase,
            allPhases = [phase],
        };
    }

    /// <summary>A reward, and the score that earns it.</summary>
    public sealed class RewardThreshold : ISerializable
    {
        public double min;
        public SerializableEventObtain? reward;

        public EventReward IntoEventReward() =>
            new() { min = min, obtain = reward is null ? [] : [new(reward.symbol, reward.count)] };

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("min", ref min);
            s.Serialize("reward", ref reward);
        }
    }

    /// <summary>An <see cref="EventObtain"/> as the game server sends it.</summary>
    public sealed class SerializableEventObtain : ISerializable
    {
        public string symbol = "";
        public int count;

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("symbol", ref symbol);
            s.Serialize("count", ref count);
        }
    }
}
