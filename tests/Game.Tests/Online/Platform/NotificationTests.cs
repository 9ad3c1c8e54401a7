/*
 * Tests the notification service as a bus for topics, as a timer for notifications inside the game
 * and as the source of desktop reminders. Handlers write what they hear into one list, so its
 * order shows who ran and when. Timed cases pass only as the test runs the host's seconds.
 */
using Engine;
using Game.Online.Platform.Notifications;

namespace Game.Tests.Online.Platform;

public sealed class NotificationTests : BackendGame
{
    private readonly List<string> _heard = [];

    /// <summary>
    /// The first round runs Once, the throwing handler and then the first one; the second lacks
    /// Once, which removed itself during the call. The two errors are one throw per round, and
    /// "Topic" reaches nobody, since case counts.
    /// </summary>
    [Fact]
    public void Handlers_run_last_first_whatever_the_others_do()
    {
        var bus = Spawn<NotificationService>();
        bus.Subscribe("topic", _ => _heard.Add("first"));
        bus.Subscribe("topic", _ => throw new InvalidOperationException());
        bus.Subscribe("topic", Once);
        bus.Publish("topic", null);
        bus.Publish("topic", null);
        bus.Publish("Topic", null);

        Assert.Equal(["once", "first", "first"], _heard);
        Assert.Equal(2, TakeErrors().Count);

        void Once(object? payload)
        {
            _heard.Add("once");
            bus.Unsubscribe("topic", Once);
        }
    }

    /// <summary>
    /// Three hours after 20:00 is 23:00, which falls into the night and moves to 10:00, 14 hours
    /// away. At 2.99 hours it is just early enough, and 14.5 hours lands at 10:30, after the night.
    /// </summary>
    [Theory]
    [InlineData(2.99, true, 2.99)]
    [InlineData(3, true, 14)]
    [InlineData(5, true, 14)]
    [InlineData(14.5, true, 14.5)]
    [InlineData(5, false, 5)]
    public void At_eight_in_the_evening_a_restricted_notification_waits_out_the_night(double asked, bool restrict, double hours)
    {
        var due = NotificationService.CalculateNotificationFireDateTime(TimeSpan.FromHours(asked), restrict);
        Assert.Equal(hours, (due - Time.UtcNow).TotalHours, tolerance: 1e-6);
    }

    [Fact]
    public void An_in_game_notification_fires_once_unless_it_is_replaced_or_cancelled()
    {
        var service = Spawn<NotificationService>();
        // All are due at the same moment. The second "a" replaces the first, and its handler
        // cancels "b" while the due ones are being fired, without costing "c" its turn.
        foreach (var (key, message) in ((string, string)[])[("a", "old"), ("a", "new"), ("b", "cancelled"), ("c", "kept")])
            service.ScheduleInGameNotification(key, message, TimeSpan.FromSeconds(2), Hear);

        Host.Run(seconds: 1.9);
        Assert.Empty(_heard);
        Host.Run(seconds: 3);
        Assert.Equal(["new", "kept"], _heard);

        void Hear(string key, string message)
        {
            _heard.Add(message);
            service.CancelInGameNotification("b");
        }
    }

    [Fact]
    public void A_channel_shows_its_reminders_on_the_desktop()
    {
        // Without a provided service there is no channel to hand out.
        Assert.Null(LocalNotificationService.Channel("goals_channel"));
        SignIn();
        Provide(new LocalNotificationService());
        var goals = LocalNotificationService.Channel("goals_channel")!;
        goals.Set("kept", "Old", "", 1);
        goals.Set("kept", "New", "Text", 2);
        goals.Set("cleared", "Cleared", "", 1);
        // An infinite delay must neither fail nor ever show.
        goals.Set("never", "Never", "", float.PositiveInfinity);
        goals.Clear("cleared");
        Host.Minimise();
        Host.Run(seconds: 3);

        Assert.Equal([("New", "Text")], Host.ShownNotifications);
        Assert.Equal("Goals", goals.name);
    }
}
