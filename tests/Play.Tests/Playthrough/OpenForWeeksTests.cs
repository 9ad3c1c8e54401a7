using Backend;
using Game.Ads;
using Game.Collection;
using Game.Live;
using Game.Rewards;
using Game.Store;
using Play.Tests.Live;

namespace Play.Tests.Playthrough;

/// <summary>
/// Leaves the game open for weeks, looks at every screen, closes the game and looks again: a restart must not show anything that
/// was missing before, nor take anything away.
/// </summary>
public sealed class OpenForWeeksTests : EventGame
{
    private const double Stride = 0.1;

    public enum Night { Asleep, Minimised, Open }

    [Theory]
    [InlineData(Night.Asleep)]
    [InlineData(Night.Minimised)]
    [InlineData(Night.Open)]
    public void Whoever_never_enters_First_Spark_misses_nothing(Night last)
    {
        Start(new HeadStart("observatory", "500 brass, 30 sunstone") { Events = HeadStartEvents.All, IsAutomated = true });
        Dismiss();
        PassWeeks(3);

        CompareWithRestartAfter(last);
    }

    /// <summary>The prizes of the first race are claimed while the second runs.</summary>
    [Theory]
    [InlineData(Night.Asleep)]
    [InlineData(Night.Minimised)]
    [InlineData(Night.Open)]
    public void Whoever_claims_a_regatta_late_is_still_asked_into_the_next(Night last)
    {
        AdvanceTo(RegattaStart.AddHours(-1));
        Start(new HeadStart("observatory", "500 brass, 30 sunstone") { Events = HeadStartEvents.Recurring });
        GiveGlim(1_000_000);
        Simulation.CurrentStage!.generators[0].Buy();
        Dismiss();
        Pass(Night.Open);
        DismissUntil<EventEnterPanel>();
        Join();
        AutomateFirstMachine();
        Switch();
        PassWeeks(1);
        Dismiss();
        ClaimPrizes();

        CompareWithRestartAfter(last);
    }

    /// <summary>What was made after the end does not count, so nobody is welcomed back with it.</summary>
    [Theory]
    [InlineData(Night.Asleep)]
    [InlineData(Night.Minimised)]
    [InlineData(Night.Open)]
    public void Whoever_is_in_a_regatta_that_ends_over_night_hears_of_that_first(Night night)
    {
        JoinRegatta(TimeSpan.FromHours(2));
        AutomateFirstMachine();
        Pass(night);
        Host.RunUntil(() => Cover is not null, step: Stride);
        Assert.IsType<EventPopupPanel>(Cover);
    }

    [Fact]
    public void Standings_that_are_left_open_move_on_over_night()
    {
        JoinRegatta(TimeSpan.FromDays(3));
        AutomateFirstMachine();
        OpenStandings();
        var evening = Standings();
        Pass(Night.Asleep);
        var morning = Standings();

        Quit();
        Start();
        Dismiss();
        Switch();
        OpenStandings();
        Assert.Equal(Standings(), morning);
        Assert.NotEqual(evening, morning);

        void OpenStandings()
        {
            Click(Display.eventProgress!.leaderboardButton);
            Settled<FullEventLeaderboardPanel>();
        }

        // Of each score only the first digits, as the others change by the second.
        static List<string> Standings() =>
        [
            .. Panels.FindPanelIfExists<FullEventLeaderboardPanel>()!.Owner.GetAllInChildren<LeaderboardListItem>()
                .Select(row => $"{row.playerRank.Value}. {row.playerName.Value}: {row.playerValue.Value[..2]}").Order(),
        ];
    }

    private void CompareWithRestartAfter(Night last)
    {
        Dismiss();
        UseWhatComesBack();
        Pass(last);
        var before = new Survey(this).Take();
        Quit();
        Start();

        Assert.Equal(before, new Survey(this).Take());
    }

    /// <summary>A day of these has 23 hours, so that in time each comes at any hour.</summary>
    private void PassWeeks(int count)
    {
        for (var day = 0; day < 7 * count; day++)
        {
            Pass(Night.Asleep, hours: 11);
            Pass(Night.Minimised, hours: 10);
            Pass(Night.Open, hours: 2);
        }
    }

    private void Pass(Night night, double hours = 8)
    {
        var seconds = 3600 * hours;
        switch (night)
        {
            case Night.Asleep:
                Host.Clock.Sleep(TimeSpan.FromSeconds(seconds));
                break;
            case Night.Minimised:
                Host.Minimise();
                Host.Run(seconds, step: 600);
                Host.Restore();
                break;
            case Night.Open:
                // After a minute without a frame, the computer counts as having slept.
                Host.Run(seconds, step: 50);
                break;
        }

        Host.Run(2, Stride);
    }

    /// <summary>Reads the playbill on a machine, turns down a swap, opens the free parcel, and stays in the market.</summary>
    private void UseWhatComesBack()
    {
        var row = Screen.generatorUIs.Single(each => each.directRewardAd!.ActiveSelf);
        Screen.ScrollToRoom(row.listIndex + 1);
        Host.Run(0.5);
        Click(row.directRewardAdButton!);
        Click(Await<AdsConfirmationPopup>().confirmButton);
        ReadPlaybill();
        Await<RewardPopupPanel>();
        Dismiss();
        Assert.False(row.directRewardAd!.ActiveSelf);

        var swap = Screen.officeSelector.tradeIndicator!;
        Screen.ScrollToRoom(0);
        Host.Run(0.5);
        Click(swap.button);
        Click(Settled<TradePanel>().dismissButton);
        Dismiss();
        Assert.False(swap.IsRunning);

        Click(Display.storeToggle);
        var parcel = Settled<ShopPanel>().Owner.GetInChildren<TimerLootBoxListingDisplay>()!;
        Click(parcel.claimButton);
        var opening = Await<RewardMomentPanel>();
        while (opening.IsOpen)
        {
            Click(opening.nextButton);
            Host.Run(0.6, Stride);
        }

        Assert.False(parcel.claimButton.IsRunning);
    }
}
