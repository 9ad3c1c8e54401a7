/*
 * Fetches the player's events as one document and passes it whole to subscribers. Phase hints,
 * successful claims and ForceRefresh all lead to Refresh, whose answer comes to OnRefresh.
 */
namespace Game.Online.Platform.Events;

/// <summary>The player's live events, running and finished. The platform says when a phase changes.</summary>
public sealed class EventsService : PlatformSubscribable<EventsGetResponse, EventsGetResponse>
{
    public EventsService(PlatformService platform, PlatformRequester requester) : base(platform, requester, "event-players") =>
        platform.Notification.SubscribeToHints("event.phase", _ => ForceRefresh());

    public Promise<EventClaimResponse> Claim(string eventId) => Requester
        .Request<EventClaimResponse>(Method.POST, DocumentUrl + Wire.Url($"/claim?eventId={eventId}"))
        .Then(_ => ForceRefresh());

    public void ForceRefresh() => Refresh();

    protected override void OnRefresh(EventsGetResponse data)
    {
        // The remaining seconds count from this answer, so they become a fixed end time before
        // subscribers see the views.
        foreach (var view in data.running.Concat(data.done))
            view.endTime = PlatformTime.After(view.secondsRemaining);
        Notify(data);
    }
}
