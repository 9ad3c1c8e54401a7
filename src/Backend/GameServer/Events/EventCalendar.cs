using Backend.Definitions.Events;

namespace Backend.GameServer.Events;

/// <summary>Which events are open to a player at the moment.</summary>
internal static class EventCalendar
{
    /// <summary>The starter event, unless the player has it behind them.</summary>
    public static StarterEvent? Starter(this Turn turn) =>
        turn.Player.State<EventState>().HasClaimedStarter || turn.Realm.HeadStart is { Events: not HeadStartEvents.All }
            ? null
            : turn.Catalog.All<StarterEvent>().FirstOrDefault();

    /// <summary>
    /// The end of the starter event, or of its offer until it is entered. Null while the client has none to show.
    /// </summary>
    public static double? StarterEndsAt(this Turn turn)
    {
        if (turn.Starter() is not { } starter)
            return null;

        var offerEnd = turn.Player.State<EventState>().StarterOfferEndsAt;
        return turn.Player.OperationOf(starter)?.EndsAt ?? (offerEnd > turn.Now ? offerEnd : null);
    }

    /// <summary>The starter event comes first, because the client would show it in front of any other.</summary>
    public static bool MayRace(this Turn turn)
    {
        var main = turn.Player.Main;
        return turn.Starter() is null
            && main.StageIndex >= main.Definition.Gates!.LiveEvents
            && turn.Realm.HeadStart is not { Events: HeadStartEvents.None };
    }

    /// <summary>The edition that is running or announced for this player; null before they have qualified.</summary>
    public static Race? ListedRace(this Turn turn, RecurringEvent recurring)
    {
        var state = turn.Player.State<EventState>();
        if (state.QualifiedAt is not { } qualifiedAt)
            return null;

        var race = recurring.RaceAt(turn.Now);
        while (!IsOpen(race))
            race = race.Next;
        return race;

        bool IsOpen(Race candidate) => turn.EntryOf(candidate) is { } entry
            ? entry.FinalRank is null
            : !state.ClaimedRaces.Contains(candidate.Id) && candidate.End - qualifiedAt >= recurring.LeastTime;
    }

    public static RaceEntry? EntryOf(this Turn turn, Race race) =>
        turn.Player.State<EventState>().Entries.Find(entry => entry.RaceId == race.Id);
}
