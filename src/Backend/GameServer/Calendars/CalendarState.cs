using Backend.GameServer.State;

namespace Backend.GameServer.Calendars;

[Stored("calendars")]
internal sealed class CalendarState
{
    /// <summary>By the id of the calendar.</summary>
    public Dictionary<string, CalendarProgress> Progress { get; init; } = [];
}

internal readonly record struct CalendarProgress(int DaysClaimed, double NextClaimAt);
