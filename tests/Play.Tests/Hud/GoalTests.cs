using Engine.Hosting;
using Game.DevConsole;
using Game.IdleScreen;
using Game.Tutorial;
using Game.Ui;

namespace Play.Tests.Hud;

public sealed class GoalTests : HudGame
{
    [Fact]
    public void A_new_player_sees_the_building_and_what_to_do_first()
    {
        Assert.Equal("Harbour Kiosk", Display.operationInfo.nameTxt.Value);
        Assert.Equal(Stage.stageData.numberOfGoalsRequired, Display.operationInfo.progressItems.Count);
        Assert.Equal(0, LitPips);
        Assert.Equal(
            ["Build the Moth Jar", "Moth Jar:\ncollect 3\u00A0times", "Own 15\nmachines"],
            Cards.Select(card => card.title!.Value));
        Assert.Equal(["0 / 1", "0 / 3", "0 / 15"], Cards.Select(card => card.progressText.PlainText));
        Assert.All(Cards, card => Assert.NotNull(card.icon.ImageCom!.Picture));
        Assert.DoesNotContain(Cards, card => card.claimButton!.IsRunning);
        Assert.False(Display.ascensionButton.IsRunning);
    }

    [Fact]
    public void A_card_follows_its_own_goal()
    {
        MothJar.Buy();
        Host.Run(1);

        Assert.Equal([1, 0, 1 / 15f], Cards.Select(card => card.progress.Value));
        Assert.Equal([true, false, false], Cards.Select(card => card.claimButton!.IsRunning));
        Assert.Equal("1 / 15", Cards[2].progressText.PlainText);
    }

    [Fact]
    public void A_claim_lights_a_pip_when_its_marker_lands_and_brings_the_next_goal()
    {
        MothJar.Buy();
        Host.Run(1);
        var card = Cards[0];

        Host.Click(card.title!.Owner);
        Host.Run(0.3);
        Assert.False(card.completeCheck.ActiveSelf);
        Assert.Equal((0, "Build the Moth Jar"), (LitPips, card.title.Value));

        Host.Run(0.3);
        Assert.True(card.completeCheck.ActiveSelf);
        Assert.Equal(1, LitPips);

        ReturnToTheBuilding();
        Assert.Equal((1, "Automate the Moth Jar"), (LitPips, card.title.Value));
        Assert.False(card.claimButton!.IsRunning);
        Assert.Equal("IdleGoal:GoalComplete.0", card.claimButton.Owner.Get<TutorialID>()!.fullyQualifiedId);
    }

    [Fact]
    public void The_dark_lamp_tells_what_it_wants()
    {
        MothJar.Buy();
        Host.Run(1);
        Host.Click(Cards[0].title!.Owner);
        Host.Run(1);
        ReturnToTheBuilding();
        Assert.DoesNotContain(Host.ReadScreen(), label => label.Words == "Not yet");

        Host.Click(Display.ascensionButton.Owner);
        Host.Run(0.3);
        Assert.Contains(Host.ReadScreen(), label => label.Words.EndsWith("11 goals. You have claimed 1."));
    }

    [Fact]
    public void An_eager_second_click_claims_nothing_more()
    {
        MothJar.Buy();
        Host.Run(1);

        Cards[0].claimButton!.Clicked.Raise();
        Cards[0].claimButton!.Clicked.Raise();
        ReturnToTheBuilding();

        Assert.Equal(1, LitPips);
    }

    [Fact]
    public void A_claim_that_was_put_off_takes_its_pip_back_and_can_be_made_again()
    {
        MothJar.Buy();
        Host.Run(1);
        StopBackend();
        MothJar.IncrementGeneratorUnit(1);
        Host.Run(seconds: 5, step: 0.1);
        Click(Cards[0].claimButton!);
        Await<ErrorPanel>();
        Host.Tap(Key.Escape);
        Assert.Equal(0, LitPips);

        StartBackend();
        Host.RunUntil(() => Simulation.ControllerQueue.IsIdle, step: 0.1);
        Claim(Cards[0]);
        Assert.Equal((1, "Automate the Moth Jar"), (LitPips, Cards[0].title!.Value));
        TakeErrors();
    }

    [Fact]
    public void A_card_leaves_with_the_last_goal_of_its_slot_and_enough_goals_lead_to_the_next_building()
    {
        GameCommands.goalGodMode = true;
        Restart();
        ReturnToTheBuilding();
        var (first, second) = (Cards[0], Cards[1]);
        var top = first.Transform.WorldRect;

        while (first.goal is not null)
            Claim(first);
        Assert.Equal(2, Cards.Length);
        Assert.Equal(top, second.Transform.WorldRect);

        while (!Stage.CanAscend())
        {
            Assert.False(Display.ascensionButton.IsRunning);
            Claim(Cards[0]);
        }

        Assert.Equal(Stage.stageData.numberOfGoalsRequired, LitPips);

        Click(Display.ascensionButton);
        Click(Await<AscensionPopupPanel>().okButton);
        ReturnToTheBuilding();
        Assert.Equal(("The Bakehouse", 0), (Display.operationInfo.nameTxt.Value, LitPips));
        Assert.Equal(Stage.activeGoals, Cards.Select(card => card.goal));
        Assert.False(Display.ascensionButton.IsRunning);
    }
}
