using Backend;
using Engine;
using Engine.Hosting;
using Engine.Widgets;
using Game.Collection;
using Game.Framework;
using Game.Online.GameServer;
using Game.Shell;
using Game.Tutorial;
using Game.Ui;

namespace Play.Tests.Tutorials;

/// <summary>A hint explains a button without getting in its way.</summary>
public sealed class HintTests : TutoredGame
{
    [Fact]
    public void A_hint_comes_back_after_the_settings()
    {
        StartTutored();
        Dismiss("Welcome");
        Hear("Build the Moth Jar");

        Click(Display.gamesettingsButton);
        Settled<GameSettingsMenu>("hint-under-settings");
        Assert.Null(Bubble(TutorialTooltipPanel.IfLoaded!));
        Host.Tap(Key.Escape);

        Hear("Build the Moth Jar");
        Look("hint-again");
        AssertPointsAt("IdleGenerators:BuyGeneratorButton.0");
    }

    [Fact]
    public void The_words_of_an_unforced_hint_can_be_sent_away()
    {
        StartTutored();
        Dismiss("Welcome");
        Hear("Build the Moth Jar");

        Click(TutorialTooltipPanel.IfLoaded!.closeBtn!);
        Host.Run(1, Stride);
        Look("hint-sent-away");
        Assert.Empty(Speech);
        Assert.Single(Runtime.Scenes.FindAll<HighlightRings>(), rings => rings.IsShown);

        Tap("IdleGenerators:BuyGeneratorButton.0");
        Hear("That glow");
        Look("hint-forced");
        Assert.False(TutorialTooltipPanel.IfLoaded!.closeBtn!.Owner.IsActive);
    }

    [Fact]
    public void The_marked_button_takes_the_click_and_the_hint_goes()
    {
        StartInTheBakehouse();
        var maple = OpenMember("Maple");
        Hear("Patches and a fee");
        Look("hint-promote");
        AssertClearOfButtons<AgentDetailsPanel>("AgentDetailsPanel:Level");

        Tap("AgentDetailsPanel:Level");
        Host.Run(4, Stride);

        Assert.Equal(("", 2), (Speech, maple.Level));
    }

    [Fact]
    public void An_outfit_can_be_sewn_under_its_hint()
    {
        StartInTheBakehouse();
        OpenMember("Maple");
        Dismiss("Patches and a fee");
        OpenOutfit();
        Hear("Trimmings make");
        Look("hint-sew");
        AssertClearOfButtons<CostumePopupPanel>("CostumePopupPanel:Sew");

        Tap("CostumePopupPanel:Sew");
        Host.Run(1, Stride);

        Assert.Equal("", Speech);
        Assert.Single(ServiceManager.Resolve<RootObjectStore>().All<Costume>());
    }

    [Fact]
    public void A_hint_gives_way_to_that_of_a_popup_which_is_opened_over_it()
    {
        StartInTheBakehouse();
        OpenMember("Maple");
        Hear("Patches and a fee");

        OpenOutfit();

        Hear("Trimmings make");
    }

    [Fact]
    public void A_purchase_is_praised_only_if_it_does_something_in_the_building()
    {
        StartInTheBakehouse();

        OpenMember("Wick");
        Host.Run(2, Stride);
        Assert.Empty(Speech);
        OpenOutfit();
        Await<CostumePopupPanel>();
        Host.Run(2, Stride);
        Look("hint-none");
        Assert.Empty(Speech);

        Host.Tap(Key.Escape);
        OpenMember("Maple");
        Hear("Patches and a fee");
    }

    [Fact]
    public void The_first_swap_can_be_made_under_its_hint()
    {
        StartTutored(new HeadStart("glasshouse", "500 brass") { IsAutomated = true });
        GoHome();

        Click(Screen.officeSelector.tradeIndicator!);
        Hear("They want this");
        Look("hint-swap");

        AssertClearOfButtons<TradePanel>("TradePanel:Ask");
    }

    [Theory]
    [InlineData("clock_row", "hourglass_works")]
    [InlineData("great_lamp", "sun_egg")]
    public void The_machines_can_be_improved_under_their_hint(string stage, string machine)
    {
        StartTutored(new HeadStart(stage, $"500 brass, 20 {machine}") { IsAutomated = true });
        GoHome();

        GeneratorUpgradesPanel.OpenWith(backAction: null);
        Hear("Spare parts and a fee");
        Look("hint-machines");
        AssertPointsAt("GeneratorUpgradeButtons:0");

        Tap("GeneratorUpgradeButtons:0");
        Await<GeneratorUpgradeConfirmationPopup>();
        Assert.Equal("", Speech);
    }

    [Fact]
    public void A_hint_is_there_again_when_what_it_marks_was_scrolled_out_of_sight()
    {
        StartTutored(new HeadStart("clock_row", "500 brass, 20 hourglass_works") { IsAutomated = true });
        GoHome();
        GeneratorUpgradesPanel.OpenWith(backAction: null);
        Hear("Spare parts and a fee");

        Scroll(-20);
        Look("hint-scrolled-away");
        Assert.Null(Bubble(TutorialTooltipPanel.IfLoaded!));
        Scroll(20);

        Hear("Spare parts and a fee");
        Look("hint-scrolled-back");
        AssertPointsAt("GeneratorUpgradeButtons:0");

        void Scroll(int notches)
        {
            Host.MovePointer(Host.ScreenSize / 2);
            Host.TurnWheel(new Vector2(0, notches));
            Host.Run(1, Stride);
        }
    }

    [Fact]
    public void A_click_on_the_words_dismisses_them_and_does_nothing_behind_them()
    {
        StartTutored(new HeadStart("clock_row", "500 brass, 20 hourglass_works") { IsAutomated = true });
        GoHome();
        GeneratorUpgradesPanel.OpenWith(backAction: null);
        Hear("Spare parts and a fee");
        var words = TutorialTooltipPanel.IfLoaded!.modalRect.WorldRect;
        var covered = Panels.FindPanelIfExists<GeneratorUpgradesPanel>()!.Owner.GetAllInChildren<Button>()
            .First(button => button.IsInteractable && words.Contains(button.Transform.WorldRect.Center));

        Host.Click(covered.Transform.WorldRect.Center);
        Host.Run(1, Stride);

        Assert.Empty(Speech);
        Assert.True(Panels.IsPanelHighestShown(Panels.FindPanelIfExists<GeneratorUpgradesPanel>()!));
    }

    [Fact]
    public void A_hint_that_marks_nothing_leaves_clicks_to_its_screen_and_goes_with_that()
    {
        StartInTheBakehouse();
        AgentsListPanel.OpenWith(null);
        Hear("A full bar");
        Look("hint-guild");

        Host.Click(Host.ScreenSize * new Vector2(0.5f, 0.95f));
        Host.Run(1, Stride);
        Assert.StartsWith("A full bar", Speech);

        Host.Click(Panels.FindPanelIfExists<AgentsListPanel>()!.peopleList.GetCell(0)!);
        Await<AgentDetailsPanel>();
        Host.Run(1, Stride);
        Assert.Empty(Speech);
    }

    [Fact]
    public void A_hint_that_marks_nothing_in_the_building_does_not_follow_to_another_screen()
    {
        var isOver = false;
        StartInTheBakehouse();
        Panels.EnsurePanel<TutorialTooltipPanel>(panel =>
            panel.Build().AsModal().BodyText("Good evening").OnContinue(() => isOver = true).Show());
        Hear("Good evening");
        Assert.False(isOver);

        AgentsListPanel.OpenWith(null);
        Await<AgentsListPanel>();
        Assert.True(isOver);
    }

    private void StartInTheBakehouse()
    {
        StartTutored(new HeadStart("bakehouse", "maple level 1, 500 brass, 20 maple, 20 wick, 9 button") { IsAutomated = true });
        GoHome();
    }

    private static Agent OpenMember(string name)
    {
        var member = ServiceManager.Resolve<RootObjectStore>().All<Agent>().Single(agent => agent.Archetype!.name == name);
        AgentDetailsPanel.OpenWith(member, backAction: null);
        return member;
    }

    private void OpenOutfit() => Click(Await<AgentDetailsPanel>().costumeList.GetCell(1)!.Get<CostumeListItem>()!);

    /// <summary>The bubble points at the target, and lies on no button of the panel.</summary>
    private void AssertClearOfButtons<T>(string target) where T : UIPanel
    {
        AssertPointsAt(target);
        var bubble = Bubble(TutorialTooltipPanel.IfLoaded!)!.WorldRect;
        var panel = Panels.FindPanelIfExists<T>()!;
        Assert.DoesNotContain(panel.Owner.GetAllInChildren<Clickable>(), widget =>
            widget is { IsInteractable: true, Focusable: true } && bubble.Overlaps(widget.Transform.WorldRect));
    }
}
