/*
 * Tests the realtime channel against a backend that can be stopped and restarted during play. Each
 * test first calls Connect, which builds the game, signs in and waits for three active channels;
 * what subscribers then receive is collected as text in one list. Messages come in from outside
 * the frame loop, so tests wait with RunUntil before they check the list. Outages, refused
 * channels and teardowns are caused on purpose to see what is repeated, fetched anew or dropped.
 */
using Engine;
using Engine.Hosting;
using Game.Framework;
using Game.Online.Platform.Realtime;
using Game.Serialization;

namespace Game.Tests.Online.Platform;

public sealed class RealtimeTests : IDisposable
{
    private readonly List<string> _heard = [];
    /// <summary>
    /// Stays null until Connect has run, so a test must connect before anything else, and before
    /// Dispose.
    /// </summary>
    private BackendGame _game = null!;

    private static RealtimeSubscriptionManager Manager => BackendGame.Platform.RealtimeSubscriptionManager;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Messages_arrive_on_the_main_thread_also_after_the_backend_was_restarted(bool holdsTime)
    {
        Connect(holdsTime);
        _game.Server.Broadcast("news", new { n = 1 });
        RunUntil(() => _heard.Count == 1);

        _game.StopBackend();
        _game.Host.Run(seconds: 10, step: 0.25);
        _game.StartBackend();
        BackendGame.Platform.Notification.Subscribe("GAME_REWARD.ISSUED", _ => _heard.Add("gift"));
        // The gift is waited for before the next broadcast, which shows that the client is
        // listening again when n = 2 goes out.
        _game.Server.Give(BackendGame.Platform.User.id, "agent.wick", 1);
        RunUntil(() => _heard.Count == 2);
        _game.Server.Broadcast("news", new { n = 2 });
        RunUntil(() => _heard.Count == 3);

        Assert.Equal(["""{"n":1}""", "gift", """{"n":2}"""], _heard);
    }

    [Fact]
    public void After_a_break_whatever_a_hint_could_have_been_about_is_fetched_anew()
    {
        Connect();
        var platform = BackendGame.Platform;
        var feeds = new List<string>();
        platform.Events.Subscribe(_ => feeds.Add("events"));
        platform.Announcements.Subscribe(_ => feeds.Add("notices"));
        platform.Payments.SubscribeCoupons(_ => feeds.Add("chits"));
        platform.Notification.SubscribeToHints("hint", payload => feeds.Add($"hint {payload}"));
        var friends = _game.Await(platform.Social.Get());
        // The first three entries are the initial deliveries of events, notices and coupons. Only
        // what follows them counts as a result of the break.
        RunUntil(() => feeds.Count == 3);

        _game.StopBackend();
        _game.Host.Run(seconds: 10, step: 0.25);
        _game.StartBackend();
        RunUntil(() => feeds.Count == 7);

        // Four more arrive: each feed once, and the hint with an empty payload, since nobody can
        // tell what was missed. They are sorted because their order does not matter.
        Assert.Equal(["chits", "events", "hint ", "notices"], feeds[3..].Order());
        // A new object proves that the remembered friends were dropped and fetched again.
        Assert.NotSame(friends, _game.Await(platform.Social.Get()));
    }

    [Fact]
    public void The_channel_can_be_opened_anew_and_then_delivers_each_message_once()
    {
        Connect();
        Manager.Reset();
        Manager.SubscribeToProvider();
        RunUntil(() => Manager.NumActiveChannels == 3);
        // Subscribing again while the channel is open must not add a second listener, or the
        // broadcast below would be heard twice.
        Manager.SubscribeToProvider();
        _game.Host.Run(seconds: 2);

        _game.Server.Broadcast("news", 1);
        _game.Host.Run(seconds: 3);

        Assert.Equal(["1"], _heard);
    }

    [Fact]
    public void A_key_that_is_refused_is_fetched_again()
    {
        Connect();

        // The platform keeps only a player's newest keys.
        for (var count = 0; count < 40; count++)
            _game.Await(BackendGame.Platform.RealtimeNotificationService.GetSubscriberDetails());
        _game.StopBackend();
        _game.StartBackend();
        BackendGame.Platform.Notification.Subscribe("GAME_REWARD.ISSUED", _ => _heard.Add("gift"));
        _game.Server.Give(BackendGame.Platform.User.id, "agent.wick", 1);

        RunUntil(() => _heard is ["gift"]);
    }

    [Fact]
    public void Without_a_window_a_message_arrives_in_the_same_frame_in_every_run()
    {
        var first = FramesOfArrival();
        _game.Dispose();
        // Frame numbers are compared as they are, which works because each game counts its frames
        // from the start.
        Assert.Equal(first, FramesOfArrival());

        List<int> FramesOfArrival()
        {
            Connect();
            var frames = new List<int>();
            BackendGame.Platform.Notification.Subscribe("news", _ => frames.Add(Time.Frame));
            // The gap grows from 0 to 49 frames, so messages are sent both close together and far
            // apart.
            for (var count = 0; count < 50; count++)
            {
                _game.Server.Broadcast("news", count);
                _game.Host.RunFrames(count);
            }
            RunUntil(() => frames.Count == 50);
            return frames;
        }
    }

    [Fact]
    public void An_operation_is_over_when_each_of_its_channels_has_answered_however()
    {
        Connect();
        // Starts from no channels, so that the count below comes from the operations alone.
        Manager.UnsubscribeAll();
        Manager.EnqueueOperation(new RealtimeOp(RealtimeOp.Kind.OpSubscribe, ""));
        Manager.EnqueueOperation(new RealtimeOp(RealtimeOp.Kind.OpSubscribe, "player.999,game"));
        // This operation does nothing but call back, and its turn comes only when those before it
        // are over. It would never be heard if the empty channel list or the refused channel kept
        // the queue waiting.
        Manager.EnqueueOperation(new RealtimeOp(RealtimeOp.Kind.OpNone, null, () => _heard.Add("through")));
        RunUntil(() => _heard.Count == 1);

        // Of the two channels named, "game" was joined and "player.999" refused, which gives one
        // active channel and one error.
        Assert.Equal(1, Manager.NumActiveChannels);
        Assert.StartsWith("Subscribe Critical ERROR: ", Assert.Single(_game.TakeErrors()));
    }

    [Fact]
    public void A_history_is_the_newest_payloads_or_an_error()
    {
        Connect();
        for (var count = 1; count <= 3; count++)
            _game.Server.Broadcast("other", count);

        Load("game");
        Load("player.999");
        _game.StopBackend();
        Load("game");
        // Asking for 2 of the 3 broadcasts yields the newest two, oldest first. A refused channel
        // and an unreachable backend both end in the error callback.
        Assert.Equal(["[2,3]", "no player.999", "no game"], _heard);

        void Load(string channel)
        {
            var before = _heard.Count;
            Manager.LoadChannelHistory(
                channel, 2, payloads => _heard.Add(Json.Serialize(payloads)), error => _heard.Add($"no {error.Channel}"));
            // Waits for either callback, so that the results stand in the order of the calls.
            RunUntil(() => _heard.Count > before);
        }
    }

    [Fact]
    public void After_a_teardown_nothing_is_published_and_a_gift_waits_for_the_next_client()
    {
        Connect();
        var player = BackendGame.Platform.User.id;
        _game.Server.Broadcast("news", 1);
        // No frame runs between the broadcast and the teardown, so the message can still be under
        // way when its subscribers are gone.
        ServiceManager.OnTeardown();
        _game.Host.Run(seconds: 2);
        // No client is connected at this moment, so the gift can only be heard if it is kept until
        // the next sign-in.
        _game.Server.Give(player, "agent.wick", 1);

        _game.SignIn().Notification.Subscribe("GAME_REWARD.ISSUED", _ => _heard.Add("gift"));
        _game.Host.Run(seconds: 2);
        Assert.Equal(["gift"], _heard);
    }

    /// <summary>
    /// The inner message is JSON inside a string; text that does not parse, such as hello, is
    /// passed on as a plain string. The whole envelope may also come as percent-encoded text with +
    /// for a space. A context that is not a string is dropped silently, while a wrong overall type
    /// logs an error.
    /// </summary>
    [Theory]
    [InlineData("""{"context":"news","messageFull":"{\"n\":1}"}""", """{"n":1}""", null)]
    [InlineData("""{"context":"news","messageFull":"hello"}""", "\"hello\"", null)]
    [InlineData("\"%7B%22context%22:%22news%22,+%22messageFull%22:%225%22%7D\"", "5", null)]
    [InlineData("""{"context":7,"messageFull":"1"}""", null, null)]
    [InlineData("\"[]\"", null, "OnMessageReceived: ERROR deserializing json")]
    [InlineData("7", null, "OnMessageReceived: ERROR unexpected value type")]
    public void An_envelope_is_unpacked_or_dropped(string message, string? payload, string? error)
    {
        Connect();
        Manager.OnMessageReceived(Json.Deserialize(message));
        Assert.Equal((payload, error), (_heard.SingleOrDefault(), _game.TakeErrors().SingleOrDefault()));
    }

    private void Connect(bool holdsTime = true)
    {
        _game = new BackendGame(new HeadlessOptions { WaitsForWork = holdsTime });
        var (platform, mainThread) = (_game.ProvidePlatform(), Thread.CurrentThread);
        // Subscribes before Initialize so that no early message is missed. A callback on a wrong
        // thread leaves a different text in the list, which fails the test that compares it.
        platform.Notification.Subscribe("news", payload =>
            _heard.Add(Thread.CurrentThread == mainThread ? Json.Serialize(payload) : "on another thread"));
        platform.Initialize("EN");
        RunUntil(() => Manager.NumActiveChannels == 3);

        // The heartbeat would only report the outages that the tests cause.
        ServiceManager.Resolve<CoroutineService>().StopAllRoutines();
    }

    private void RunUntil(Func<bool> condition) => _game.Host.RunInRealTimeUntil(condition);
}
