/*
 * Shows reward calendars and hands out their days one at a time. A player's progress in a calendar
 * is a pair: the index of the next day, which is also the number of days claimed, and the time
 * from which it may be claimed. View only reads that pair, while Claim checks it, moves it on and
 * sends the day's rewards as a gift.
 */
using Backend.Definitions;
using Backend.GameServer;
using Backend.GameServer.Rules;
using Backend.GameServer.State;
using Backend.Http;

namespace Backend.Platform.Feeds;

/// <summary>Reward calendars. The next day opens a full day after the last was claimed, and waits as long as it must.</summary>
internal static class Calendars
{
    private const string Root = "/object/calendars/{player}";
    private const double DaySeconds = 24 * 3600;

    public static void Map(PlatformRoutes routes)
    {
        routes.Get(Root, call => call.ReadPlayer(turn =>
            new { calendars = InScope(call).Select(calendar => View(turn, calendar)) }));
        routes.Post($"{Root}/claim", call => call.WithPlayer(turn => Claim(turn, call.Request.Query.Text("id"))));
    }

    private static IEnumerable<RewardCalendar> InScope(PlatformCall call)
    {
        // A missing or empty scope selects the whole catalog, and keys that match no calendar are
        // passed over.
        var scopes = (call.Request.Query.Optional("scope") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        return call.Realm.Catalog.All<RewardCalendar>().Where(calendar => scopes is [] || scopes.Contains(calendar.Key));
    }

    private static void Claim(Turn turn, string id)
    {
        var calendar = turn.Catalog.Named<RewardCalendar>(id)
            ?? throw Refusal.NotFound($"There is no calendar {Refusal.Quote(id)}.");
        // A calendar never claimed from has no entry and yields day 0 and time 0, so its first day
        // is open at once.
        var (day, opensAt) = turn.Player.Calendars.GetValueOrDefault(id);
        if (day >= calendar.Days.Count || opensAt > turn.Now)
            throw Refusal.Conflict("No day of this calendar is open.");

        // The wait runs from the moment of the claim, not from when the day opened: a claim at
        // 1000 opens the next day at 87400, however late it came.
        turn.Player.Calendars[id] = new CalendarProgress(day + 1, turn.Now + DaySeconds);
        turn.SendGift("calendars", day + 1, calendar.Days[day]);
    }

    /// <summary>
    /// The wait is rounded up, so 0.2 seconds left shows as 1 and a client that waits it out is not
    /// early. It is 0 both when a day is open and when none is left; in the latter case nextIndex
    /// equals the number of days.
    /// </summary>
    private static object View(Turn turn, RewardCalendar calendar)
    {
        var (day, opensAt) = turn.Player.Calendars.GetValueOrDefault(calendar.Key);
        return new
        {
            id = calendar.Key,
            days = calendar.Days.Select(rewards => new { obtain = rewards.Select(Obtain) }),
            nextIndex = day,
            remainingSeconds = 0,
            nextClaimSeconds = day < calendar.Days.Count ? (long)Math.Ceiling(Math.Max(0, opensAt - turn.Now)) : 0,
        };
    }

    private static object Obtain(Reward reward) =>
        new { symbol = reward.Resource.Symbol, specialization = "", action = "grant", quantity = reward.Quantity };
}
