namespace Game.Online.Platform.Calendars;

/// <summary>Reward calendars, each in the scope of its id. One is refreshed by itself when a day opens or it ends.</summary>
public sealed class CalendarsService(PlatformService platform, PlatformRequester requester)
    : PlatformSubscribable<CalendarQueryResponse, CalendarView>(platform, requester, "calendars")
{
    public Promise<EmptyResponse> Claim(string calendarId) => Requester
        .Request<EmptyResponse>(Method.POST, DocumentUrl + Wire.Url($"/claim?id={calendarId}"))
        .Then(_ => Refresh(calendarId));

    protected override void OnRefresh(CalendarQueryResponse data)
    {
        foreach (var view in data.calendars)
        {
            view.nextClaimTime = PlatformTime.After(view.nextClaimSeconds);
            view.endTime = PlatformTime.After(view.remainingSeconds);

            // Of two appointments, the earlier is kept.
            if (view.nextClaimSeconds > 0)
                ScheduleRefresh(view.nextClaimSeconds, view.id);
            if (view.remainingSeconds > 0)
                ScheduleRefresh(view.remainingSeconds, view.id);
            Notify(view.id, view);
        }
    }
}
