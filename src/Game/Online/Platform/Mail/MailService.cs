namespace Game.Online.Platform.Mail;

/// <summary>The player's in-game mail. Subscribers get the number of unread messages.</summary>
public sealed class MailService(PlatformService platform, PlatformRequester requester)
    : PlatformSubscribable<MailQueryResponse, MailQueryResponse>(platform, requester, "mail")
{
    private const string ListingClause = "search";

    public Promise<SearchMailResponse> SearchMail(SearchMailRequest request) =>
        Requester.RequestJson<SearchMailResponse>(Method.POST, DocumentUrl + "/search", request);

    /// <summary>Lists the messages of one category that are not deleted; from the newest, unless a start is given.</summary>
    public Promise<ListMailResponse> GetMail(string category, long startId = 0, long limit = 100)
    {
        var listing = new SearchMailRequestClause
        {
            name = ListingClause,
            categories = [category],
            states = [nameof(MailState.Read), nameof(MailState.Unread)],
            limit = limit,
            start = startId > 0 ? startId : null,
        };
        return SearchMail(new SearchMailRequest(listing))
            .Map(reply => new ListMailResponse(reply.results.Find(clause => clause.name == ListingClause)?.content));
    }

    /// <summary>The unread count follows when the platform sends its hint, and attachments arrive as a realtime grant.</summary>
    public Promise<EmptyResponse> Update(MailUpdateRequest updates) =>
        Requester.Request<EmptyResponse>(Method.PUT, DocumentUrl + "/bulk", updates);

    protected override void OnRefresh(MailQueryResponse data) => Notify(data);
}
