/*
 * Shows the reward calendars to a player and lets one day at a time be claimed. Progress is kept
 * per calendar id as the number of days claimed and the time at which the next one opens. View and
 * Claim both read it, and only Claim changes it, sending the day's rewards as a gift.
 */
using Backend.Definitions;
using Backend.GameServer.Rules;
using Backend.Http;
using Backend.Platform;

namespace Backend.GameServer.Calendars;

/// <summary>Reward calendars. The next day opens a full day after the last was claimed, and waits as long as it must.</summary>
internal sealed class CalendarFeature : Feature
{
    private const string Root = "/object/calendars/{player}";

    public override void Map(PlatformRoutes routes)
    {
        routes.Get(Root, call => call.ReadPlayer(turn =>
            new { calendars = InScope(call).Select(calendar => View(turn, calendar)) }));
        routes.Post($"{Root}/claim", call => call.WithPlayer(turn => Claim(turn, call.Request.Query.Text("id"))));
    }

    public override void ErasePersonalData(Turn turn) { }

    private static Dictionary<string, CalendarProgress> ProgressOf(Turn turn) => turn.Player.State<CalendarState>().Progress;

    private static IEnumerable<RewardCalendar> InScope(PlatformCall call)
    {
        var scopes = (call.Request.Query.Optional("scope") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        // No scope, or one of nothing but commas, selects every calendar. A key that no calendar
        // has is passed over without an error.
        return call.Realm.Catalog.All<RewardCalendar>().Where(calendar => scopes is [] || scopes.Contains(calendar.Key));
    }

    private static void Claim(Turn turn, string id)
    {
        var calendar = turn.Catalog.Named<RewardCalendar>(id)
            ?? throw Refusal.NotFound($"There is no calendar {Refusal.Quote(id)}.");
        // The number of days claimed is also the index of the next day. A calendar that was never
        // claimed gives 0 and 0, its first day with no wait.
        var (day, opensAt) = ProgressOf(turn).GetValueOrDefault(id);
        // The count is checked first, so Days[day] below stays in range: with 7 days, the last
        // claim is at index 6.
        if (day >= calendar.Days.Count || !Countdown.HasEnded(opensAt, turn.Now))
            throw Refusal.Conflict("No day of this calendar is open.");

        ProgressOf(turn)[id] = new CalendarProgress(day + 1, turn.Now + TimeSpan.SecondsPerDay);
        turn.SendGift("calendars", day + 1, calendar.Days[day]);
    }

    private static object View(Turn turn, RewardCalendar calendar)
    {
        var (day, opensAt) = ProgressOf(turn).GetValueOrDefault(calendar.Key);
        // Seconds are rounded up, so 0.2 left is sent as 1 and not as already open. After the last
        // day the wait is 0 as well; nextIndex then equals the number of days.
        return new
        {
            id = calendar.Key,
            days = calendar.Days.Select(rewards => new { obtain = rewards.Select(reward => reward.GrantRecord()) }),
            nextIndex = day,
            remainingSeconds = 0,
            nextClaimSeconds = day < calendar.Days.Count ? (long)Math.Ceiling(Math.Max(0, opensAt - turn.Now)) : 0,
        };
    }
}
