using Backend.Definitions;
using Backend.GameServer.Rules;
using Backend.Http;
using Backend.Platform;

namespace Backend.GameServer.Notices;

/// <summary>The bulletin board: posting its notices, reading them, taking their gifts, and deleting them.</summary>
internal sealed class AnnouncementFeature : Feature
{
    /// <summary>The realtime topic that has the client fetch the board again.</summary>
    public const string RefreshTopic = "announcements.refresh";

    private const string Root = "/object/announcements/{player}";

    public override void Map(PlatformRoutes routes)
    {
        routes.Get(Root, call => call.ReadPlayer(turn => new
        {
            announcements = Hanging(turn).Select(posting => posting.View(turn, NoticeOf(turn, posting), call.Language)),
        }));
        routes.Put($"{Root}/read", call => call.WithPlayer(turn => Mark(call, turn, notice => notice with { IsRead = true })));
        routes.Delete(Root, call => call.WithPlayer(turn => Mark(call, turn, notice => notice with { IsDeleted = true })));
        routes.Post($"{Root}/claim", call => call.WithPlayer(turn => Claim(call, turn)));
    }

    /// <summary>Posts the notices of the stages that the player has reached.</summary>
    public override void BeforeSave(Turn turn)
    {
        var postedAt = turn.Player.State<NoticeState>().PostedAt;
        var posted = turn.Catalog.All<Announcement>()
            .Where(announcement => announcement.Stage is { } stage && turn.Player.Main.HasReached(stage))
            .Count(announcement => postedAt.TryAdd(announcement.Key, turn.Now));
        if (posted > 0)
            turn.Notify(RefreshTopic);
    }

    public override void ErasePersonalData(Turn turn) { }

    /// <summary>The client waits for exactly one grant after each claim that succeeds, and always under the id 1.</summary>
    private static void Claim(PlatformCall call, Turn turn)
    {
        var gifts = Named(call, turn).Intersect(Hanging(turn))
            .Where(posting => !NoticeOf(turn, posting).IsClaimed)
            .SelectMany(posting => posting.Announcement.Gift)
            .ToList();
        if (gifts.Count == 0)
            throw Refusal.Conflict("There is nothing left to claim.");

        Mark(call, turn, notice => notice with { IsRead = true, IsClaimed = true });
        turn.SendGift("announcements", 1, Reward.Merge(gifts));
    }

    private static void Mark(PlatformCall call, Turn turn, Func<Notice, Notice> change)
    {
        foreach (var posting in Named(call, turn))
            turn.Player.State<NoticeState>().Notices[posting.Id] = change(NoticeOf(turn, posting));
    }

    /// <summary>Some may be gone: a promotion is taken down with its event, perhaps while the board is open.</summary>
    private static List<Posting> Named(PlatformCall call, Turn turn)
    {
        var ids = call.Request.Json<Selection>().Announcements;
        var named = Posting.AllOf(turn).Where(posting => ids.Contains(posting.Id)).ToList();
        return named.Count > 0 || ids is []
            ? named
            : throw Refusal.NotFound($"There is no announcement {Refusal.Quote(ids[0] ?? "")}.");
    }

    private static IEnumerable<Posting> Hanging(Turn turn) =>
        Posting.AllOf(turn).Where(posting => !NoticeOf(turn, posting).IsDeleted && posting.Until > turn.Now);

    private static Notice NoticeOf(Turn turn, Posting posting) =>
        turn.Player.State<NoticeState>().Notices.GetValueOrDefault(posting.Id);

    private sealed record Selection(string?[] Announcements);
}
