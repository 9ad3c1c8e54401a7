using Backend.GameServer.State;

namespace Backend.GameServer.Calendars;

[Stored("calendars")]
internal sealed class CalendarState
{
    /// <summary>The progress in each calendar, by its id.</summary>
    public Dictionary<string, CalendarProgress> Progress { get; init; } = [];
}

internal readonly record struct CalendarProgress(int DaysClaimed, double NextClaimAt);
