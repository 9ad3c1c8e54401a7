using System.Globalization;

namespace Backend.Definitions.Events;

/// <summary>One edition of a recurring event. Everything about it follows from its number, so nothing of it is stored.</summary>
internal sealed record Race(RecurringEvent Event, long Number)
{
    /// <summary>The id of the event in the platform's feed, and of its leaderboard.</summary>
    public string Id => FormattableString.Invariant($"{Event.Key}_{Number}");

    public double Start => (double)Number * Event.Period + Event.Offset;

    public double End => Start + Event.Duration;

    public EventStory Story => Event.Stories[(int)(Math.Abs(Number) % Event.Stories.Count)];

    public Race Next => this with { Number = Number + 1 };

    /// <summary>Null if the id is not that of an edition of any event.</summary>
    public static Race? Find(Catalog catalog, string id) =>
        id.LastIndexOf('_') is >= 0 and var split
        && catalog.Named<RecurringEvent>(id[..split]) is { } recurring
        && int.TryParse(id.AsSpan(split + 1), CultureInfo.InvariantCulture, out var number)
        && new Race(recurring, number) is var race && race.Id == id
            ? race
            : null;

    public bool IsRunningAt(double time) => time >= Start && time < End;
}
