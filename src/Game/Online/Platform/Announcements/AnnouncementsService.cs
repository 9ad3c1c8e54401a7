namespace Game.Online.Platform.Announcements;

/// <summary>The player's feed of news, some of it with gifts. A change shows once the platform has made it.</summary>
public sealed class AnnouncementsService(PlatformService platform, PlatformRequester requester)
    : PlatformSubscribable<AnnouncementQueryResponse, AnnouncementQueryResponse>(platform, requester, "announcements")
{
    public Promise<EmptyResponse> MarkRead(params IReadOnlyList<string> ids) =>
        Change(Method.PUT, "/read", ids, (_, view) => view.isRead = true);

    public Promise<EmptyResponse> MarkDeleted(params IReadOnlyList<string> ids) =>
        Change(Method.DELETE, "", ids, (feed, view) => feed.Remove(view));

    /// <summary>The gifts themselves arrive under the realtime topic "GAME_REWARD.ISSUED".</summary>
    public Promise<EmptyResponse> Claim(params IReadOnlyList<string> ids) =>
        Change(Method.POST, "/claim", ids, (_, view) => view.isRead = view.isClaimed = true);

    protected override void OnRefresh(AnnouncementQueryResponse data)
    {
        foreach (var view in data.announcements)
            view.endDateTime = PlatformTime.After(view.secondsRemaining);
        Notify(data);
        if (data.announcements is not [])
            ScheduleRefresh(data.announcements.Min(view => view.secondsRemaining), scope: "");
    }

    private Promise<EmptyResponse> Change(
        Method method, string path, IReadOnlyList<string> ids, Action<List<AnnouncementView>, AnnouncementView> apply)
    {
        var named = new AnnouncementRequest([.. ids]);
        return Requester.Request<EmptyResponse>(method, DocumentUrl + path, named).Then(_ =>
        {
            if (GetData() is not { } feed)
                return;

            foreach (var view in feed.announcements.FindAll(view => named.announcements.Contains(view.id)))
                apply(feed.announcements, view);
            Notify(feed);
        });
    }
}
