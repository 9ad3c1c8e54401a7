using Backend;
using Game.Currency;
using Game.Live;

namespace Play.Tests.Live;

public sealed class FirstSparkTests : EventGame
{
    [Fact]
    public void It_waits_through_a_week_away_and_is_claimed_once_with_its_matches()
    {
        Start(new HeadStart("clock_row") { Claimed = [10, 0, 0], Events = HeadStartEvents.All });
        Quit(awayFor: TimeSpan.FromDays(7));
        Start();
        Host.Run(3, 0.1);
        Assert.False(Panels.IsPanelOpen<EventEnterPanel>());

        Click(EventButton);
        Assert.False(Await<EventEnterPanel>().leaderboardBannerItem.IsRunning);
        Host.Run(0.5);
        Look("spark-invitation");
        Join();
        Assert.False(Display.eventProgress!.leaderboardButton.IsRunning);
        AutomateFirstMachine();
        Give(CurrencySymbols.StarterEventSoft, 1000);
        Look("spark-inside");
        Switch();

        // It ends while the player looks at the main building.
        AdvanceTo(Events.RunningEvent!.endTime.AddSeconds(-5));
        Host.RunUntil(() => Events.GetState() == EventState.Complete, step: 0.1);
        Dismiss();
        var prizes = ClaimPrizes();

        Assert.Equal(3, prizes.Count);
        Assert.Equal(("30 Brass", "300 Brass"), (prizes[0], prizes[^1]));
        Assert.Equal((330, 0), (Owned(CurrencySymbols.Soft), Owned(CurrencySymbols.StarterEventSoft)));
        Assert.False(EventButton.IsRunning);
        Restart();
        Assert.Null(Me.pseudoEvent);
    }
}
