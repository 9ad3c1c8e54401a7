using System.Globalization;
using Backend.Definitions;
using Backend.Definitions.Events;
using Backend.GameServer.Events;

namespace Backend.GameServer.Notices;

/// <summary>
/// An announcement as it hangs on one player's board. A promotion hangs there once for each edition of its event.
/// </summary>
internal sealed record Posting(Announcement Announcement, string Id, double From, double Until)
{
    /// <summary>All that have been posted, the newest first, also those that have expired or been deleted.</summary>
    public static IEnumerable<Posting> AllOf(Turn turn) =>
        turn.Catalog.All<Announcement>().Select(each => Of(turn, each)).OfType<Posting>().OrderByDescending(each => each.From);

    public object View(Turn turn, Notice notice, string language) => new
    {
        id = Id,
        channel = Announcement.Channel,
        startDate = Date(From),
        endDate = Date(Until),
        secondsRemaining = (long)Math.Ceiling(turn.SecondsUntil(Until)),
        title = Announcement.Title[language],
        summary = Announcement.Summary[language],
        body = Announcement.Body[language],
        attachments = Announcement.Gift.Select(reward => reward.ObtainRecord()),
        isRead = notice.IsRead,
        isClaimed = notice.IsClaimed,
        clientDataList = Announcement.Promotes?.Operation is not { } promoted ? [] : new[]
        {
            new { name = "content", value = promoted.Symbol },
            new { name = "image.file", value = Art.RoomPictureFile(promoted.Generators[0].Room) },
        },
    };

    private static Posting? Of(Turn turn, Announcement announcement)
    {
        var key = announcement.Key;
        switch (announcement.Promotes)
        {
            case RecurringEvent recurring:
                return turn.ListedRace(recurring) is { } race
                    ? new Posting(announcement, $"{key}_{race.Number}", race.End - recurring.Period, race.End)
                    : null;
            case StarterEvent starter:
                return turn.StarterEndsAt() is { } end
                    ? new Posting(announcement, key, Math.Min(turn.Now, end - starter.Duration), end)
                    : null;
        }

        var (state, from) = (turn.Player.State<NoticeState>(), turn.Player.JoinedAt);
        if (announcement.Stage is not null && !state.PostedAt.TryGetValue(key, out from))
            return null;

        // A gift that has not been taken keeps its notice up.
        var until = from + announcement.Duration.TotalSeconds;
        var hasGift = announcement.Gift is not [] && !state.Notices.GetValueOrDefault(key).IsClaimed;
        return new Posting(announcement, key, from, hasGift ? Math.Max(until, turn.Now + TimeSpan.SecondsPerDay) : until);
    }

    private static string Date(double time) =>
        DateTime.UnixEpoch.AddSeconds(time).ToString("s", CultureInfo.InvariantCulture) + "Z";
}
