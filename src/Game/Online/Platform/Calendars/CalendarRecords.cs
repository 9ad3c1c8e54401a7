using System.Text.Json.Serialization;

namespace Game.Online.Platform.Calendars;

public sealed class CalendarQueryResponse
{
    public List<CalendarView> calendars = [];
}

/// <summary>A run of days with rewards, of which one at a time can be claimed. A number of seconds is 0 if not given.</summary>
public sealed class CalendarView
{
    public string id = "";
    public List<RewardCalendarDay> days = [];
    public int nextIndex;
    public long remainingSeconds;
    public long nextClaimSeconds;

    [JsonIgnore]
    public DateTime nextClaimTime;

    [JsonIgnore]
    public DateTime endTime;
}

public sealed class RewardCalendarDay
{
    public List<RewardCalendarObtain> obtain = [];
}

public sealed record RewardCalendarObtain(string symbol, string? specialization, string? action, int quantity);
