using Backend;
using Engine;
using Engine.Hosting;
using Game.Account;
using Game.DevConsole;
using Game.Live;
using Game.Tutorial;
using Game.Ui;

namespace Play.Tests.DevConsole;

/// <summary>Cheats do what they say, and leave client and server in step: a mismatch would be an error in the log.</summary>
public sealed class CheatTests : ConsoleGame
{
    private static Game.Idle.Content Operation => Simulation.ServerContent;

    [Fact]
    public void A_script_waits_for_its_grant_and_the_money_stays_in_step()
    {
        Start();
        var output = Type("script -verbose example.txt 50", seconds: 1);
        Sync();
        Assert.Matches(@"Granting 50 currency hard_currency\.\.\.\nRequest succeeded\nscript> IC", output);
        Assert.Contains("Round tripped: True", output);
        Assert.Equal((50, 1_000_300), (Balance("currency.hard_currency"), Operation.ServerCurrencyAmount));
    }

    [Fact]
    public void Grants_levels_and_stages_survive_a_restart()
    {
        Start();
        foreach (var line in (string[])["gold 7", "icg 500", "gig 1 3", "upgrade agent odo 4", "timeskip default", "set fill 2"])
            Assert.EndsWith("Request succeeded", Type(line));

        // INSIGHT belongs to the set of cheats, but this game has no such currency: the answer names those there are.
        Assert.Contains("There are: soft_currency", Type("insight"));
        Assert.Contains("from 4 to", Type("upgrade agent odo 2"));
        Assert.Equal("set is already filled", Type("set fill 2"));
        Assert.Contains("Bellweather (bellweather) (owned=True)", Type("set d 2"));
        Sync();

        TypeAndRestart("op 4");
        Assert.Equal((3, 7), (Operation.currentStageIndex, Balance("currency.soft_currency")));
        Assert.Contains(Character.GetFirst()!.collection, agent => agent.level == 4);
        Type("rampage");
        Assert.Equal(15, Character.GetFirst()!.collection.Count);
        TypeAndRestart("rerun 2");
        Assert.Equal((1, true), (Operation.currentStageIndex, Operation.rerun));
        Assert.Contains("Request failed", Type("op 99"));
    }

    [Fact]
    public void Surplus_words_are_ignored_and_a_wrong_number_changes_nothing()
    {
        Start();
        (string Line, string Answer)[] answers =
        [
            ("gold 3 4", "Granting 3 currency soft_currency...\nRequest succeeded"),
            ("gold x", "Granting 0 currency soft_currency...\nRequest failed"),
            ("boost x", "FormatException: \"x\" is not a number"),
            ("rampage all", "granting all  agents, costumes, and generators"),
            ("freeoffer blink", "blinking free offer button"),
            ("ui nothing", "Showing UI panel: nothing"),
            ("event lb now", "must have running event (for now)"),
        ];
        Assert.All(answers, each => Assert.StartsWith(each.Answer, Type(each.Line)));
        Assert.Equal(3, Balance("currency.soft_currency"));
        Assert.Contains("FormatException", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void God_mode_survives_its_restart_and_allows_one_lamp()
    {
        Start();
        TypeAndRestart("god");
        Assert.True(Simulation.CurrentStage!.CanAscend());
        Simulation.ClientContent.Ascend(0);
        Host.RunUntil(() => Operation.currentStageIndex == 1);
        Assert.False(GameCommands.godMode);
    }

    [Theory]
    [InlineData("desync")]
    [InlineData("desync collect")]
    public void A_desync_brings_the_error_and_then_the_balance_of_the_server(string line)
    {
        Start();
        Type(line);
        Type($"generator purchase {Operation.Generators[0].id}");
        Host.Tap(Key.F1);
        Await<ErrorPanel>();
        var before = Simulation;
        Host.Tap(Key.Enter);
        Host.RunUntil(() => !before.IsAlive());
        AwaitStart();
        Assert.InRange(Operation.amount, 200, 300);
        TakeErrors();
    }

    [Fact]
    public void The_automatic_players_get_on_for_ten_minutes_without_an_error()
    {
        Start();
        foreach (var line in (string[])["autoclaim", "autoclaim", "auto", "auto"])
            Type(line);
        Host.Tap(Key.F1);

        // They wait while a reward is shown, as a player would.
        for (var second = 0; second < 600; second++)
        {
            Host.Run(seconds: 1, step: 0.1);
            if (!Game.IdleScreen.IdlePanel.IsTopmostAndInteractable)
                Host.Tap(Key.Escape);
        }
        Assert.InRange(Operation.Goals.Sum(goal => goal.goalIndex), 5, 100);

        Type("utr claim", seconds: 1);
        Assert.EndsWith("Forced some rewards!", Type("utr force"));
        Assert.Equal(1, Operation.Generators[0].PendingRewards);
    }

    [Fact]
    public void A_tutorial_is_skipped_in_the_middle_of_a_forced_tap_and_started_again()
    {
        Start(new HeadStart { WithTutorials = true });
        var tutorials = TutorialManager.Current.StateMachineManager;
        Host.RunUntil(() => tutorials.ActiveStateMachine is not null);
        var symbol = tutorials.ActiveStateMachine!.Symbol;
        Host.Run(seconds: 3);
        Host.Tap(Key.Escape);
        Simulation.CurrentStage!.generators[0].Buy();
        Host.RunUntil(() => TutorialMaskPanel.IfLoaded is { IsOpen: true });
        Assert.Contains("is active", Type($"tutorialstart {symbol}"));
        Type("tutorialskip *", seconds: 2);
        Host.Tap(Key.F1);
        Host.RunFrames(2);
        Click(Panels.FindPanelIfExists<Game.Shell.MainHUDPanel>()!.gamesettingsButton);
        Host.RunUntil(() => !Panels.IsPanelHighestShown(Screen));

        Assert.Contains("Request succeeded", Type($"tutorialstart {symbol}"));
        TypeAndRestart("fr");
        Assert.Contains(TutorialManager.Current.StateMachineManager.StateMachines, tutorial => tutorial.Symbol == symbol);
    }

    [Fact]
    public void A_trade_is_called_made_and_dismissed()
    {
        Start(new HeadStart("glasshouse", "5000 brass"));
        Type("trade dismiss");
        Type("trade soon 100");
        Assert.InRange(Operation.trade!.NextTime.SecondsFromNow, 98, 100);
        Type("trade populate 1");
        Assert.Single(Operation.trade!.receives);
        Assert.DoesNotContain("failed", Type("trade execute"));
        Assert.True(Operation.trade.IsCoolingDown);
        Assert.Equal("Purchase initiated.", Type("buycurrency hard_currency"));
        Await<Game.Store.ShopPanel>();
    }

    [Fact]
    public void An_event_is_entered_advanced_and_left()
    {
        Start(new HeadStart("harbour_kiosk") { Events = HeadStartEvents.All });
        Assert.EndsWith("Request succeeded", Type("starter start starter_event_content"));
        Assert.StartsWith("Entering", Type("starter enter", seconds: 2));
        Assert.True(Operation.Archetype!.IsEvent);
        Assert.EndsWith("Request succeeded", Type("eicg 1000"));
        Type("cd", seconds: 2);
        Assert.False(Operation.Archetype!.IsEvent);
        Type("ce", seconds: 2);
        Assert.True(Operation.Archetype!.IsEvent);

        Type("starter soon 100");
        Assert.Equal(100, ActiveEventService.Current.RunningEvent!.endTime.SecondsFromNow(), 2.0);
        Sync();
    }
}
