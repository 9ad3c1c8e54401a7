using Engine.Hosting;
using Game.DevConsole;
using Game.Framework;
using Game.IdleScreen;
using Game.Live;
using Game.Online.GameServer;
using Game.Rewards;
using Game.Shell;
using Game.Ui;

namespace Play.Tests.Rewards;

/// <summary>What the player sees of the things that the server pays.</summary>
public sealed class ClaimTests : RewardGame
{
    [Fact]
    public void A_goal_pays_a_member_who_is_then_introduced()
    {
        MothJar.Buy();
        Host.Run(seconds: 1);
        Click(Cards[0].claimButton!);

        var popup = Await<RewardPopupPanel>();
        Assert.Contains("Wick", Read(popup.rewardDisplay));
        Assert.Contains("New!", Read(popup.rewardDisplay));
        LookLater("reward-member");
        Click(popup.closeButton!);

        var welcome = Await<RewardUnlockPanel>();
        var lines = welcome.modifierRoot.GetAllInChildren<Engine.Drawing.CanvasGroup>().ToArray();
        Assert.Equal("Wick", welcome.namePlate.Value);
        Assert.Equal(["Moth Jar", "x2 glim", "Firefly Hive", "x2 glim"], lines[..2].SelectMany(Read));
        Assert.All(lines, line => Assert.Equal(0, line.Alpha));
        Look("reward-arriving");

        Tap();
        Assert.True(welcome.IsOpen);
        Assert.All(lines, line => Assert.Equal(1, line.Alpha));
        LookLater("reward-welcome");

        Click(welcome.button);
        Assert.True(IdlePanel.IsTopmostAndInteractable);
        Assert.Null(RewardFlow.FindUnlocks([Grant("agent.wick", 1)]));
    }

    [Fact]
    public void A_milestone_pays_when_its_gift_is_collected()
    {
        ReachMilestone();
        Click(Row.unitTargetButton);

        Assert.Equal(["Wick", "5"], Read(Await<RewardPopupPanel>().rewardDisplay).Take(2));
        LookLater("reward-patches");
        Tap();
        Assert.Equal("Wick", Await<RewardUnlockPanel>().namePlate.Value);
    }

    [Fact]
    public void A_milestone_that_is_asked_to_wait_shows_after_half_a_second()
    {
        ReachMilestone();
        ZinnowRewardMoment.Show(Simulation.ServerContent, 0, null, wait: true);

        Host.Run(seconds: 0.45);
        Assert.Equal(0, Simulation.ServerContent.PendingUnitTargetRewards);
        Assert.Equal((true, false), (Panels.IsAnyUILocked, Panels.IsPanelOpen<RewardPopupPanel>()));
        Host.Run(seconds: 0.1);
        Assert.Equal((false, true), (Panels.IsAnyUILocked, Panels.IsPanelOpen<RewardPopupPanel>()));
    }

    [Fact]
    public void A_claim_that_the_command_queue_refuses_can_be_made_again()
    {
        ReachMilestone();
        var queue = Simulation.ControllerQueue;
        for (var request = 0; request < 2; request++)
            queue.SendWhenReady(NetMsg.Post("idle/process_commands"), null, null, null, ignoreCurrencyCheck: false);

        Assert.Throws<InvalidOperationException>(() => ZinnowRewardMoment.Show(Simulation.ServerContent, 0, null, wait: false));
        Host.RunUntil(() => queue.IsIdle);
        Click(Row.unitTargetButton);

        Assert.Contains("Wick", Read(Await<RewardPopupPanel>().rewardDisplay));
    }

    [Fact]
    public void Lighting_the_lamp_deals_its_rewards_before_the_next_building()
    {
        LightTheLamp();

        var moment = Await<ShootOutRewardMomentPanel>();
        Host.RunUntil(() => !ServiceManager.Resolve<SceneFader>().sceneFaderCanvas!.Enabled);
        Assert.Equal(MomentPanel.State.OpenAnimation, moment.CurrentState);
        Look("reward-lamp-opening");
        Tap();
        Assert.StartsWith("1/", moment.rewardCountText.Value);
        LookLater("reward-lamp");

        for (var left = int.Parse(moment.rewardCountText.Value[2..]); left > 0; left--)
        {
            Assert.True(moment.IsOpen);
            Tap();
        }

        Assert.True(moment.IsClosed);
        Await<OperationRebootLegacyPanel>();
        ReturnToTheBuilding();
        Assert.Equal("The Bakehouse", Display.operationInfo.nameTxt.Value);
    }

    [Fact]
    public void The_lamp_also_deals_what_was_left_unclaimed_and_introduces_a_member_among_it()
    {
        LightTheLamp(beforeConfirming: () =>
        {
            GiveGlim(10_000);
            MothJar.Automate();
            Stage.generators[1].Buy();
            Host.Run(seconds: 10, step: 0.25);
        });
        var (moment, cards) = (Await<ShootOutRewardMomentPanel>(), new List<string>());
        Host.RunUntil(() => !ServiceManager.Resolve<SceneFader>().sceneFaderCanvas!.Enabled);

        for (Tap(); moment.IsOpen; Tap())
            cards.Add(string.Join(' ', Read(moment.rewardItem)));

        Assert.Equal([$"{40 + 5 + 5} Brass", "2 Feathers", "4 Sunstones"], cards[..^1]);
        Assert.Matches("Varrow .*New!", cards[^1]);
        var welcome = Await<RewardUnlockPanel>();
        Assert.Equal("Varrow", welcome.namePlate.Value);
        Host.Run(seconds: 5, step: 0.1);
        Click(welcome.button);
        Await<OperationRebootLegacyPanel>();
    }

    /// <summary>The answer to a claim may take as long as the way into a fight.</summary>
    [Fact]
    public void Nothing_is_handed_over_during_a_fight()
    {
        GoToTheFight();
        Host.RunUntil(() => ServiceManager.Find<BossFight>() is { IsPlaying: true });
        RewardFlow.ShowBasic([SunstonesOf(1)], next: null);
        Host.Run(seconds: 2);
        Assert.Equal((null, false), (Panels.HighestPanelOfType<RewardPanel>(), Panels.IsAnyUILocked));

        SkipFight(score: 350);
        Host.RunUntil(() =>
        {
            Host.Tap(Key.Escape);
            return Panels.IsPanelOpen<RewardPopupPanel>();
        });
        Assert.Equal((true, 1), (Panels.IsPanelOpen<IdlePanel>(), Simulation.ServerContent.currentStageIndex));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_claim_that_fails_leaves_only_the_error(bool isLamp)
    {
        if (isLamp)
        {
            LightTheLamp(beforeConfirming: () => OpenElsewhere());
        }
        else
        {
            ReachMilestone();
            OpenElsewhere();
            Click(Row.unitTargetButton);
        }

        Await<ErrorPanel>();
        Assert.False(Panels.IsAnyUILocked);
        Assert.Null(Panels.HighestPanelOfType<RewardPanel>());
    }

    [Fact]
    public void A_claim_without_a_line_says_so_and_is_paid_when_it_returns()
    {
        ReachMilestone();
        StopBackend();
        Click(Row.unitTargetButton);
        Host.Run(seconds: 120, step: 0.1);
        Look("claim-without-line");
        Assert.Contains(LanguageManager.Get("NoAnswerYet"), Read(Panels.FindPanelIfExists<LoadingWidget>()!));

        StartBackend();
        Settled<RewardPopupPanel>();
        Assert.False(Panels.IsPanelOpen<ErrorPanel>());
        TakeErrors();
    }

    [Fact]
    public void A_claim_behind_a_batch_without_an_answer_is_put_off_and_the_player_plays_on()
    {
        ReachMilestone();
        StopBackend();
        MothJar.IncrementGeneratorUnit(1);
        Host.Run(seconds: 5, step: 0.1);
        Click(Row.unitTargetButton);

        Assert.Contains(LanguageManager.Get("Error503Text"), Read(Await<ErrorPanel>()));
        Look("claim-put-off");
        Host.Tap(Key.Escape);
        Assert.False(Panels.IsAnyUILocked);
        MothJar.IncrementGeneratorUnit(1);

        StartBackend();
        Host.RunUntil(() => Simulation.ControllerQueue.IsIdle, step: 0.1);
        Click(Row.unitTargetButton);
        Settled<RewardPopupPanel>();
        TakeErrors();
    }

    private void ReachMilestone()
    {
        GiveGlim(5000);
        MothJar.Buy();
        MothJar.IncrementGeneratorUnit(9);
        Host.Run(seconds: 3, step: 0.1);
    }

    private void LightTheLamp(Action? beforeConfirming = null)
    {
        GoToTheFight(beforeConfirming);
        SkipFight(score: 350);
    }

    private void GoToTheFight(Action? beforeConfirming = null)
    {
        GameCommands.godMode = true;
        MothJar.Buy();
        Host.Run(seconds: 1);
        Claim(Cards[0]);
        Click(Display.ascensionButton);
        var question = Await<AscensionPopupPanel>();
        beforeConfirming?.Invoke();
        Click(question.okButton);
    }
}
