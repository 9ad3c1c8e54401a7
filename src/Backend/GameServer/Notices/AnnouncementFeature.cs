using System.Globalization;
using Backend.Definitions;
using Backend.GameServer.Rules;
using Backend.Http;
using Backend.Platform;

namespace Backend.GameServer.Notices;

/// <summary>The bulletin board: reading its notices, taking their gifts, and tearing them off.</summary>
internal sealed class AnnouncementFeature : Feature
{
    private const string Root = "/object/announcements/{player}";

    public override void Map(PlatformRoutes routes)
    {
        routes.Get(Root, call => call.ReadPlayer(turn =>
            new { announcements = Posted(turn).Select(announcement => View(turn, announcement, call.Language)) }));
        routes.Put($"{Root}/read", call => call.WithPlayer(turn => Mark(call, turn, notice => notice with { IsRead = true })));
        routes.Delete(Root, call => call.WithPlayer(turn => Mark(call, turn, notice => notice with { IsDeleted = true })));
        routes.Post($"{Root}/claim", call => call.WithPlayer(turn => Claim(call, turn)));
    }

    /// <summary>The client waits for exactly one grant after each claim that succeeds, and always under the id 1.</summary>
    private static void Claim(PlatformCall call, Turn turn)
    {
        var gifts = Named(call, turn).Intersect(Posted(turn))
            .Where(announcement => !NoticeOf(turn, announcement).IsClaimed)
            .SelectMany(announcement => announcement.Gift)
            .ToList();
        if (gifts.Count == 0)
            throw Refusal.Conflict("There is nothing left to claim.");

        Mark(call, turn, notice => notice with { IsRead = true, IsClaimed = true });
        turn.SendGift("announcements", 1, gifts);
    }

    private static void Mark(PlatformCall call, Turn turn, Func<Notice, Notice> change)
    {
        foreach (var announcement in Named(call, turn))
            turn.Player.State<NoticeState>().Notices[announcement.Key] = change(NoticeOf(turn, announcement));
    }

    private static IEnumerable<Announcement> Named(PlatformCall call, Turn turn) =>
        call.Request.Json<Selection>().Announcements.Select(id => id ?? "").Select(id =>
            turn.Catalog.Named<Announcement>(id) ?? throw Refusal.NotFound($"There is no announcement {Refusal.Quote(id)}."));

    private static IEnumerable<Announcement> Posted(Turn turn) => turn.Catalog.All<Announcement>()
        .Where(announcement => !NoticeOf(turn, announcement).IsDeleted && EndOf(turn, announcement) > turn.Now);

    private static Notice NoticeOf(Turn turn, Announcement announcement) =>
        turn.Player.State<NoticeState>().Notices.GetValueOrDefault(announcement.Key);

    private static double EndOf(Turn turn, Announcement announcement) =>
        turn.Player.JoinedAt + announcement.Duration.TotalSeconds;

    private static object View(Turn turn, Announcement announcement, string language) => new
    {
        id = announcement.Key,
        channel = announcement.Channel,
        startDate = Date(turn.Player.JoinedAt),
        endDate = Date(EndOf(turn, announcement)),
        secondsRemaining = (long)(EndOf(turn, announcement) - turn.Now),
        title = announcement.Title[language],
        summary = announcement.Summary[language],
        body = announcement.Body[language],
        attachments = announcement.Gift.Select(reward => new { symbol = reward.Resource.Symbol, count = reward.Quantity }),
        isRead = NoticeOf(turn, announcement).IsRead,
        isClaimed = NoticeOf(turn, announcement).IsClaimed,
        clientDataList = Array.Empty<object>(),
    };

    private static string Date(double time) =>
        DateTime.UnixEpoch.AddSeconds(time).ToString("s", CultureInfo.InvariantCulture) + "Z";

    private sealed record Selection(string?[] Announcements);
}
