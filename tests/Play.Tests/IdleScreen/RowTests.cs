using Engine;
using Engine.Typography;
using Game.Idle;
using Game.IdleScreen;
using Game.Rewards;
using Game.Shell;

namespace Play.Tests.IdleScreen;

/// <summary>
/// A new player with 300 glim and the Moth Jar before them. It costs 100 and its second unit 132; each pays 10 every 2 s.
/// Its milestones are at 10, 25 and 50; automating it takes Wick and 500.
/// </summary>
public sealed class RowTests : PlayedGame
{
    public RowTests()
    {
        Start();
        Host.Run(1);
    }

    private static Text Counter => Runtime.Scenes.FindAll<IdleCurrencyUI>().Single().amount;

    private static double Money => Simulation.ServerContent.amount;

    private static int Units => Row.Generator.generatorSavedData.generatorUnit;

    [Fact]
    public void A_machine_is_built_and_emptied_by_hand_and_the_money_flies_to_the_counter()
    {
        Assert.Equal(["Moth Jar", "Build", "100"], Read(Row));
        Assert.Equal("needs_requirements", Screen.generatorUIs[1].purchaseButton.StatePrefix);
        Look("row-new");

        Click(Row.purchaseButton);
        Host.Run(1);
        Assert.Equal(["Moth Jar", "x", "1", "10", "+ 1", "132", "Automate", "500", "9", "more for a x4 bonus"], Read(Row));

        Click(Row.collectionWidget);
        Assert.InRange(Row.collectionWidget.gauge.Value, 0.45, 0.6);
        Assert.Equal(200, Money);

        Host.Run(1.1);
        Assert.Contains("Collect", Read(Row));
        Look("row-full");
        Click(Row.collectionWidget);
        Assert.Equal(210, Money);
        Assert.DoesNotContain("Collect", Read(Row));

        var flight = Counter.Owner.Parent!.Walk().Single(thing => thing.Name == "Flight");
        Host.Run(0.15);
        Look("row-flight");
        Assert.True(flight.Transform.WorldPosition.X > Host.ScreenSize.X / 3);
        Host.Run(1);
        Assert.False(flight.IsActive);
        Assert.Equal("210", Counter.Value);
    }

    [Fact]
    public void A_full_machine_is_emptied_by_a_tap_on_itself()
    {
        Click(Row.purchaseButton);
        Host.Run(2.1);

        Host.Press(new Vector2(0.44f, 0.27f) * Host.ScreenSize);
        Host.Run(0.3);
        Host.Release();
        Host.Step();

        Assert.Equal(210, Money);
    }

    [Fact]
    public void Buy_max_stops_at_the_milestone_whose_bonus_is_announced_and_whose_reward_waits()
    {
        Click(Row.purchaseButton);
        Click(Row.purchaseUnitButton);
        Host.Step();
        Assert.False(Row.purchaseUnitButton.Interactable);

        GiveGlim(5000);
        Click(Panels.FindPanelIfExists<MainHUDPanel>()!.unitAmountToggleBtn);
        Assert.Equal("+ 8", Row.unitsPurchaseAmount!.Value);
        Assert.Equal(1, Row.unitLeftToBuyProgress.Value);

        var (before, price) = (Money, Row.unitsPurchasePrice!.Value);
        Click(Row.purchaseUnitButton);
        Assert.Equal((10, price), (Units, Util.ToIdleCurrencyString(before - Money)));
        Assert.Equal(["x", "4"], Read(Row.bonusWidget));
        Assert.Equal(["1"], Read(Row.unitTargetNotification));
        Host.Run(0.5);
        Look("row-milestone");

        Host.Run(2);
        Assert.False(Row.bonusWidget.IsRunning);
        Assert.Equal(0, Row.unitTargetProgress.slider.Value);
        Click(Row.unitTargetButton);
        Host.RunUntil(() => Simulation.ServerContent.PendingUnitTargetRewards == 0);
        Assert.False(Row.unitTargetNotification.IsRunning);
    }

    [Fact]
    public void Fifty_quick_taps_all_count_and_leave_the_bar_where_it_belongs()
    {
        Click(Row.purchaseButton);
        GiveGlim(1_000_000_000);
        var colour = Row.unitTargetProgress.fill.Color;

        for (var tap = 1; tap <= 50; tap++)
        {
            Click(Row.purchaseUnitButton);
            Assert.Equal($"{tap + 1}", Row.units.Value);
            Host.Run(0.15);
        }

        Host.Run(2);
        Assert.Equal((1 / 25f, colour), (Row.unitTargetProgress.slider.Value, Row.unitTargetProgress.fill.Color));
        Assert.False(Row.unitTargetProgress.unitsBarFillSound!.isPlaying);
        Assert.Equal(Vector2.One, Row.unitsSequence!.Transform.Scale);
    }

    [Fact]
    public void The_popup_says_what_automation_still_needs_and_pays_for_it_once_all_is_there()
    {
        Click(Row.purchaseButton);
        var popup = AskForAutomation("needs-member");
        Assert.Equal((false, false), (popup.agentBlock.unlockedImage.IsActive, popup.currencyBlock.unlockedImage.IsActive));
        Leave(popup.upgradeButton);
        Click(Await<Game.Store.ShopPanel>().EscapeButton!);
        Leave(Await<AgentRequirementPopupPanel>().closeButton!);

        WelcomeWick();
        popup = AskForAutomation("needs-glim");
        Assert.Equal((true, false), (popup.agentBlock.unlockedImage.IsActive, popup.currencyBlock.unlockedImage.IsActive));
        Assert.Equal("Make more glim", popup.upgradeButtonText.Value);
        Leave(popup.upgradeButton);
        Assert.True(Row.agentIcons[0].IsRunning);

        GiveGlim(300);
        Assert.Equal("automate", Row.automateButton.StatePrefix);
        Leave(AskForAutomation("needs-nothing").purchaseButton);
        Assert.True(Row.Generator.IsAutomated());
        Assert.False(Row.automateButton.IsRunning);
        Assert.Equal(Row.collectionWidget.Transform.Size.X, Row.purchaseUnitButton.Transform.Size.X);
        Look("row-automated");
        Assert.Throws<TimeoutException>(() => Host.RunUntil(() => Row.automatedClip!.IsPlaying, withinSeconds: 5));

        Restart();
        Assert.Equal(Row.collectionWidget.Transform.Size.X, Row.purchaseUnitButton.Transform.Size.X);
        Assert.DoesNotContain("Automate", Read(Row));
    }

    [Fact]
    public void The_popup_notices_glim_that_comes_in_while_it_is_open()
    {
        Click(Row.purchaseButton);
        WelcomeWick();
        var popup = AskForAutomation("waits-for-glim");

        GiveGlim(300);
        Leave(popup.purchaseButton);
        Assert.True(Row.Generator.IsAutomated());
    }

    private AgentRequirementPopupPanel AskForAutomation(string picture)
    {
        Click(Row.automateButton);
        var popup = Await<AgentRequirementPopupPanel>();
        Host.Run(0.5);
        Look(picture);
        return popup;
    }

    private void Leave(Component button)
    {
        Click(button);
        Host.Run(1.1);
        Assert.False(Panels.IsPanelOpen<AgentRequirementPopupPanel>());
    }

    /// <summary>The reward of the first goal, without its ceremony.</summary>
    private void WelcomeWick()
    {
        var stage = Simulation.CurrentStage!;
        stage.ClaimGoal(stage.activeGoals[0]!);
        Click(Await<RewardPopupPanel>().closeButton!);
        var welcome = Await<RewardUnlockPanel>();
        Host.Run(3);
        Click(welcome.button);
        Host.Run(1);
    }
}
