using Game.Framework;
using Game.Idle;
using Game.IdleScreen;
using Play.Tests.Tutorials;

namespace Play.Tests.IdleScreen;

public sealed class WelcomeBackTests : TutoredGame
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

    [Theory]
    [InlineData(4)]
    [InlineData(12)]
    [InlineData(60)]
    public void A_hint_that_is_due_waits_until_the_player_has_been_welcomed(int framesPerSecond)
    {
        StartTutored(new("glasshouse", "2000 brass") { IsAutomated = true });
        var player = PlayerId;
        Quit(awayFor: TimeSpan.FromHours(2), meanwhile: () => Server.Give(player, "agent.tansy", 20));
        Session.Boot();

        Host.RunUntil(() => Session.HasStarted, step: 1.0 / framesPerSecond);
        Host.RunUntil(() => Speech.Length > 0 || Usable<ReentryPopupPanel>() is not null, step: 1.0 / framesPerSecond);
        Assert.Empty(Speech);

        Click(Await<ReentryPopupPanel>().continueButton);
        Hear("Remember those patches");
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
