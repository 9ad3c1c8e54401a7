using System.Text.Json.Serialization;

namespace Game.Online.Platform.Events;

public sealed class EventsGetResponse
{
    public List<EventView> running = [];
    public List<EventView> done = [];
}

/// <summary>One live event, with the player's standing in it.</summary>
public sealed class EventView
{
    public string id = "";
    public string name = "";
    public string? leaderboardId;
    public double score;
    public long rank;
    public long secondsRemaining;
    public List<EventReward> scoreRewards = [];
    public List<EventReward> rankRewards = [];
    public EventPhase? currentPhase;
    public List<EventPhase> allPhases = [];

    [JsonIgnore]
    public DateTime endTime;
}

/// <summary>A tier of rewards, for a range of scores or of ranks.</summary>
public sealed class EventReward
{
    public List<EventObtain> obtain = [];
    public double min;
    public double max;
    public bool earned;
    public bool claimed;
}

public sealed record EventObtain(string symbol = "", int count = 0);

public sealed class EventPhase
{
    public string name = "";
    public long durationSeconds;
    public List<EventRule> rules = [];
}

public sealed record EventRule(string rule = "", string value = "");

/// <param name="gameRspJson">The game server's answer to the claim, unread.</param>
public sealed record EventClaimResponse(EventView? view, string? gameRspJson);
