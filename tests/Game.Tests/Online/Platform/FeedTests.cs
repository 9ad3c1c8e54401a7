/*
 * Checks when the calendar, announcement and event feeds ask the platform for data, and whom they
 * tell about it. The constructor signs in and forgets the requests of the start-up, so the
 * gateway's list holds only what a test causes. Planned replies are used up in order, after which
 * the real backend answers. Frames and seconds are run by hand, which makes batching, delays and
 * retries countable.
 */
using Game.Online.Platform;
using Game.Online.Platform.Calendars;
using Game.Serialization;

namespace Game.Tests.Online.Platform;

public sealed class FeedTests : GatewayGame
{
    private const string Calendars = "/object/calendars";
    private const string Week = "first_week";

    public FeedTests() => SignInAndSettle();

    /// <summary>
    /// Reads the calls anew at each use. The scopes stay URL-encoded, with a comma between those
    /// that share a request.
    /// </summary>
    private IEnumerable<string> AskedScopes => Gateway.Calls(Calendars).Select(call => call.Url.Split("scope=")[^1]);

    [Fact]
    public void Subscribers_of_one_frame_share_a_request_and_later_ones_get_the_data_at_once()
    {
        var heard = new List<string>();
        // The handler needs the variable before Subscribe has returned. That works because no data
        // is there yet, so the handler first runs later.
        PlatformSubscription<CalendarView> fickle = null!;
        // Leaves the list of subscribers while it is being notified; the steady one behind it must
        // still be heard.
        fickle = Platform.Calendars.Subscribe(Week, _ => fickle.Unsubscribe());
        var steady = Platform.Calendars.Subscribe(Week, _ => heard.Add("steady"));
        Platform.Calendars.Subscribe("a&b", _ => heard.Add("unknown"));
        // Nobody subscribes to this scope, so there is nothing to ask and the promise is complete
        // at once.
        Assert.True(Platform.Calendars.Refresh("unheard").IsCompleted);
        Await(Platform.Calendars.Refresh(Week));

        // The data is already there, so the handler runs inside Subscribe, before the subscription
        // ends.
        Platform.Calendars.Subscribe(Week, _ => heard.Add("late")).Unsubscribe();
        Assert.Equal(["steady", "late"], heard);
        Assert.Equal(["first_week,a%26b"], AskedScopes);

        steady.Unsubscribe();
        // With its last subscriber gone, the scope's data is dropped.
        Assert.Null(Platform.Calendars.GetData(Week));
    }

    [Fact]
    public void Failed_refreshes_are_retried_less_and_less_often_for_whoever_still_subscribes()
    {
        // A reply with status 200 fails as well if it holds a null calendar. It is the first of
        // six failures, and AwaitFailure takes its errors, which leaves five to count below.
        Gateway.Plan(Calendars, 200, """{"calendars":[null]}""");
        Gateway.Plan(Calendars, 503, times: 5);
        var leaving = Platform.Calendars.Subscribe("other", _ => { });
        Platform.Calendars.Subscribe(Week, _ => { });
        AwaitFailure(Platform.Calendars.Refresh());
        leaving.Unsubscribe();

        // Each check runs the game up to the next request, so the order of the delays matters. The
        // sixth wait follows the last 503 and ends in a real reply.
        Assert.All((int[])[1, 2, 5, 10, 20, 20], delay => Assert.Equal(delay, SecondsUntilNextRequest(), tolerance: 0.2));
        Assert.Equal(5, TakeErrors().Count);
        Assert.NotNull(Platform.Calendars.GetData(Week));
    }

    /// <summary>
    /// A field of the wrong type is ignored: "b" is no list, so all scopes are refreshed, as they
    /// are for a hint that is no object. A delay of 5 must still lead to a request within the 4.5
    /// seconds run.
    /// </summary>
    [Theory]
    [InlineData("""{"scopes":["b"]}""", "b")]
    [InlineData("""{"scopes":"b","delay":"soon"}""", "a,b")]
    [InlineData("""{"scopes":["a"],"delay":5}""", "a")]
    [InlineData("7", "a,b")]
    public void A_hint_refreshes_the_scopes_that_it_names_or_all(string hint, string scopes)
    {
        Platform.Calendars.Subscribe("a", _ => { });
        Platform.Calendars.Subscribe("b", _ => { });
        Await(Platform.Calendars.Refresh());

        Platform.Notification.Publish("calendars.refresh", Json.Deserialize(hint));
        Host.Run(seconds: 4.5);
        Assert.Equal(["a,b", scopes], AskedScopes);
    }

    [Fact]
    public void A_hint_whose_delay_comes_to_nothing_leaves_room_for_the_next()
    {
        Platform.Calendars.Subscribe(Week, _ => { });
        Await(Platform.Calendars.Refresh());

        // If the first hint stayed pending after it was served, the second would be swallowed. One
        // refresh and two hints make three requests.
        for (var hint = 0; hint < 2; hint++)
        {
            Platform.Notification.Publish("calendars.refresh", Json.Deserialize("""{"delay":1}"""));
            Host.Run(seconds: 1);
        }

        Assert.Equal([Week, Week, Week], AskedScopes);
    }

    [Fact]
    public void A_claimed_calendar_is_refreshed_now_and_when_its_next_day_opens()
    {
        var seen = new List<(int Day, long Wait)>();
        // Whole hours are kept, because the division of integers drops the rest.
        Platform.Calendars.Subscribe(Week, view => seen.Add((view.nextIndex, view.nextClaimSeconds / 3600)));
        Await(Platform.Calendars.Refresh());
        Await(Platform.Calendars.Claim(Week));
        Assert.Equal(409, AwaitFailure(Platform.Calendars.Claim(Week)).Code);

        Host.Step(seconds: 24 * 3600 + 1);
        Host.RunFrames(3);
        // Day 0 is open, then day 1 is 24 hours off, then it is open. The refused second claim
        // adds no entry.
        Assert.Equal([(0, 0), (1, 24), (1, 0)], seen);
    }

    [Fact]
    public void An_announcement_changes_only_when_the_platform_agrees()
    {
        var (feed, notified) = (Platform.Announcements, 0);
        feed.Subscribe(_ => notified++);
        Await(feed.Refresh());
        // The view is held on to, because the calls below change this very object.
        var welcome = feed.GetData()!.announcements.Single(view => view.id == "welcome");
        Assert.InRange((welcome.endDateTime - Host.Clock.GetUtcNow()).TotalDays, 29.9, 30.1);

        AwaitFailure(feed.Claim("unknown"));
        Await(feed.MarkRead("welcome"));
        Assert.True(welcome.isRead && welcome.HasClaimsAvailable());
        Await(feed.Claim("welcome"));
        Assert.False(welcome.HasClaimsAvailable());
        Await(feed.MarkDeleted("welcome"));
        Assert.DoesNotContain(welcome, feed.GetData()!.announcements);
        // The refresh and the three accepted changes notify once each; the failed claim does not.
        Assert.Equal(4, notified);
    }

    [Fact]
    public void A_new_phase_and_a_new_time_each_refresh_the_events()
    {
        Platform.Events.Subscribe(_ => { });
        Host.RunFrames(2);
        Platform.Notification.Publish("event.phase", null);
        Host.RunFrames(2);
        // Planned only now, so that the first two requests get real replies and the third, caused
        // by the new time, gets this one.
        Gateway.Plan("/object/event-players", 200, """{"done":[{"secondsRemaining":-60,"allPhases":[{"name":"last"}]}]}""");
        Platform.TimeOverride = "2030-01-01";
        Host.RunFrames(2);

        var ended = Assert.Single(Platform.Events.GetData()!.done);
        // The remaining -60 seconds turn into an end one minute before the current, overridden
        // time.
        Assert.Equal(("last", Engine.Time.UtcNow.AddMinutes(-1)), (ended.allPhases[0].name, ended.endTime));
        Assert.Equal(3, Gateway.Calls("/object/event-players").Count);
    }

    private double SecondsUntilNextRequest()
    {
        // The count is taken first, so only a request made from here on ends the wait.
        var (start, calls) = (Engine.Time.RealSinceStart, Gateway.Calls(Calendars).Count);
        Host.RunUntil(() => Gateway.Calls(Calendars).Count > calls);
        return Engine.Time.RealSinceStart - start;
    }
}
