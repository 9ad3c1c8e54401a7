using Game.Framework;
using Game.Idle;
using Game.IdleScreen;

namespace Play.Tests.IdleScreen;

public sealed class WelcomeBackTests : PlayedGame
{
    [Fact]
    public void A_night_away_is_told_once_the_title_has_gone()
    {
        Start();
        var machine = Simulation.CurrentStage!.generators[0];
        Server.Give(PlayerId, "agent.wick", 1);
        machine.Buy();
        Host.RunUntil(
            () =>
            {
                if (machine.CanCollect())
                    machine.Collect(1);
                return machine.CanAutomate();
            },
            step: 0.25);
        machine.Automate();
        Host.Run(seconds: 3);

        Quit(awayFor: new TimeSpan(8, 12, 0));
        Start();
        var popup = Await<ReentryPopupPanel>();
        Host.Run(seconds: 1.2);
        Look("welcome-back");
        Assert.StartsWith("8h 12m", popup.timeText.Value);
        Assert.Contains(Simulation.ServerContent.Generators[0].Archetype!.Name, Read(popup));
        Assert.Equal(["Wick"], popup.company.Where(member => member.ActiveSelf).Select(member => member.Name));

        Click(popup.continueButton);
        Assert.True(popup.IsClosed);
    }

    [Fact]
    public void The_welcome_waits_for_the_popup_that_the_player_left_open()
    {
        Start();
        AscensionPopupPanel.OpenWith(_ => { });
        var left = Await<AscensionPopupPanel>();
        ReentryPopupPanel.OpenWith(new EarningsWhileAway(100, 3600), flushIdle: true);
        ReentryPopupPanel.OpenWith(new EarningsWhileAway(20, 3600), flushIdle: true);
        Host.Run(seconds: 2);
        Assert.Equal((true, false), (left.IsOpen, Panels.IsPanelOpen<ReentryPopupPanel>()));

        left.Close();
        Host.Run(seconds: 2);
        Assert.Equal("120", Await<ReentryPopupPanel>().currencyText.Value);
    }

    [Fact]
    public void The_counter_gets_the_sum_when_it_is_collected()
    {
        Start();
        var counter = ServiceManager.Resolve<CurrencyCollectAnimation>().Owner.Get<IdleCurrencyUI>()!.amount;
        Assert.Equal("300", counter.Value);

        ReentryPopupPanel.OpenWith(new EarningsWhileAway(100, 3600), flushIdle: true);
        var popup = Await<ReentryPopupPanel>();
        Assert.Equal("200", counter.Value);

        Click(popup.continueButton);
        Host.Run(seconds: 1.1);
        Assert.Equal("300", counter.Value);
    }

    [Fact]
    public void Returns_add_up_and_a_short_one_counts_only_as_the_first()
    {
        Start();
        ReentryPopupPanel.OpenWith(new EarningsWhileAway(100, 8), flushIdle: true);
        var popup = Await<ReentryPopupPanel>();
        ReentryPopupPanel.OpenWith(new EarningsWhileAway(20, 900), flushIdle: true);
        ReentryPopupPanel.OpenWith(new EarningsWhileAway(3, 60), flushIdle: true);
        Host.Run(seconds: 2);

        Assert.Equal("120", popup.currencyText.Value);
    }
}
