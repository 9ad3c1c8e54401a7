using System.Globalization;
using Engine;
using Game.Analytics.Tallykeep;
using ErrorEvent = Game.Analytics.Tallykeep.ErrorEvent;

namespace Game.Tests.Analytics;

public sealed class TallykeepTests : TestGame
{
    private readonly EventServer _server = new();
    private readonly EventTable _user = new() { ["id"] = "7", ["level"] = 3, ["luck"] = 0.5f };

    private static Tallykeep Service => Tallykeep.Instance;

    private static string CacheFile => Service.config!.cachedEventsFilePath;

    [Fact]
    public void Events_outlast_an_outage_and_a_kill_and_arrive_in_order_a_hundred_at_a_time()
    {
        _server.IsDown = true;
        StartUploading();
        var names = Enumerable.Range(0, 250).Select(number => $"a b*c~é {number}").ToList();
        foreach (var name in names)
        {
            var action = new ActionEvent(name, "test");
            action.AddCurrencyIn("brass", 5, "goal", null, null, null, null, 1, 1, null);
            Service.SendEvent(action);
        }

        Assert.Equal([5, 10, 20, 40], Enumerable.Range(0, 4).Select(_ => SecondsUntilNextAttempt()));

        // A kill leaves the file as it is at this moment, with a batch under way.
        var (path, left) = (CacheFile, File.ReadAllBytes(CacheFile));
        Service.Cleanup();
        File.WriteAllBytes(path, left);
        _server.IsDown = false;
        StartUploading();
        Service.SendEvent(new ActionEvent("newer", "test"));
        Host.Run(seconds: 30, step: 0.25);

        Assert.Equal([100, 100, 51], _server.Batches.Select(batch => batch.Length));
        Assert.Equal([.. names, "newer"], _server.Batches.SelectMany(batch => batch).Select(sent => sent["name"]));
        Assert.Equal("[]", File.ReadAllText(path));
    }

    [Fact]
    public void A_wrong_key_delivers_nothing_and_is_not_tried_again()
    {
        StartUploading(key: "another");
        Service.SendEvent(new SessionBeginEvent());
        Host.Run(seconds: 60, step: 0.25);

        Assert.Equal((1, 0), (_server.Attempts, _server.Batches.Count));
    }

    [Theory]
    [InlineData("")]
    [InlineData("http://events.invalid")]
    public void Without_a_safe_host_nothing_is_sent_or_saved(string host)
    {
        StartUploading(host: host);
        Service.SendEvent(new SessionBeginEvent());
        Host.Run(seconds: 20, step: 0.25);

        Assert.False(File.Exists(CacheFile));
    }

    [Fact]
    public void A_damaged_cache_counts_as_empty_and_the_oldest_events_give_way_to_the_limit()
    {
        File.WriteAllText(new TallykeepConfig().cachedEventsFilePath, "[{\"half");
        StartUploading();
        Service.config!.maxSavedCachedEvents = 1;
        for (var number = 0; number < 250; number++)
            Service.SendEvent(new AchievmentEvent("count", number));
        Host.Run(seconds: 30, step: 0.25);

        Assert.Equal(["0", "150"], _server.Batches.Select(batch => batch[0]["points"]));
    }

    [Fact]
    public void Each_logged_error_becomes_one_event_however_often_the_service_was_set_up()
    {
        StartUploading();
        StartUploading();
        Log.Warning("Only a warning");
        Log.Exception(new InvalidOperationException("Out of wicks"));
        TakeErrors();
        Host.Run(seconds: 10, step: 0.25);

        var error = Assert.Single(Assert.Single(_server.Batches));
        Assert.Equal(("error", "Exception", "LogMessageReceived"), (error["event"], error["type"], error["source"]));
        Assert.Equal("""{"id":"7","level":3,"luck":0.5}""", error["user"]);
    }

    [Fact]
    public void Events_cut_their_texts_and_fill_in_what_is_missing()
    {
        Service.Setup(new TallykeepConfig { platformRevenueCutPercent = 0.3f }, new User(_user));
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        var purchase = new PurchaseEvent("EUR", "1", "sku", null, new string('x', 70), 1, 1, 2.5f, null);
        (TallykeepEvent Event, string Key, object Expected)[] cases =
        [
            (purchase, "itemDisplayName", new string('x', 64)),
            (new ActionEvent(null, new string('x', 63) + "🦆"), "source", new string('x', 63)),
            (purchase, "cost", "2,5"),
            (purchase, "revenue", "1,75"),
            (new FailedPurchaseEvent("declined"), "cost", ""),
            (new ActionEvent(null, "menu"), "name", ""),
            (new QuestEndEvent("q", "c", 1, 2, success: false), "event", "questFail"),
            (new SocialPushEvent((SocialPushEvent.SocialPushType)7, "", ""), "type", ""),
            (new ErrorEvent(new FormatException("bad"), "kind", "", "", "", ""), "type", "bad"),
        ];

        foreach (var (sent, key, expected) in cases)
        {
            Service.SendEvent(sent);
            Assert.Equal(expected, sent.GetEventData()[key]);
        }

        _user.Remove("level");
        Assert.EndsWith("required key: level", Assert.Throws<InvalidOperationException>(purchase.GetEventData).Message);
    }

    public override void Dispose()
    {
        base.Dispose();
        _server.Dispose();
    }

    private void StartUploading(string key = EventServer.Key, string? host = null)
    {
        Configure($$"""{"tallykeep_host": "{{host ?? _server.Address}}", "connection_test_site_1": "{{_server.Address}}"}""");
        Service.Setup(new TallykeepConfig { appSecret = key }, new User(_user));
        Service.AddLogger<TallykeepLogger>();
    }

    private int SecondsUntilNextAttempt()
    {
        var (attempts, start) = (_server.Attempts, Time.SinceStart);
        Host.RunUntil(() => _server.Attempts > attempts, step: 0.05);
        return (int)Math.Round(Time.SinceStart - start);
    }

    private sealed record User(EventTable Stats) : ITallykeepUserData
    {
        public EventTable GetUserStats() => new(Stats);
    }
}
