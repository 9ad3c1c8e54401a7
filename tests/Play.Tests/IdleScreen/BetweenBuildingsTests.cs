using Backend;
using Engine.Hosting;
using Engine.Skeletons;
using Game.Framework;
using Game.IdleScreen;
using Game.Ui;

namespace Play.Tests.IdleScreen;

public sealed class BetweenBuildingsTests : PlayedGame
{
    [Fact]
    public void The_lamp_is_lit_and_the_next_building_is_announced()
    {
        Start();
        var building = Simulation.ServerContent;
        OperationRebootLegacyPanel.OpenWith(building.StageArchetype, () => OperationIntroPanel.OpenWith(building, null));
        var lamp = Await<OperationRebootLegacyPanel>();
        Host.Run(seconds: 1);
        Look("lamp-dark");
        Click("Strike a match");
        Host.Run(seconds: 1.3);
        Look("lamp-lighting");
        Assert.InRange(lamp.house.Light, 0.3, 0.6);
        Host.Run(seconds: 2.6);
        Look("lamp-lit");
        Assert.Equal(["The lamp is lit", Simulation.ServerContent.StageArchetype!.title, "On up the hill"], Read(lamp));

        Click("On up the hill");
        var intro = Await<OperationIntroPanel>();
        Host.Run(seconds: 1);
        Look("intro");
        Assert.Contains("Building 1", Read(intro));
        Click("Go in");
        Host.Tap(Key.Escape);
        Host.Run(seconds: 0.65);
        Look("intro-drop");
        Host.Run(seconds: 2);
        Look("intro-over");
        Assert.True(IdlePanel.IsTopmostAndInteractable);
    }

    [Theory]
    [InlineData("great_lamp", "goes down to the harbour", "Down to the harbour")]
    [InlineData("great_lamp_again", "This is the last lamp.", "Good night")]
    public void The_texts_know_where_it_goes_from_here(string building, string question, string button)
    {
        Start(new HeadStart(building));
        AscensionPopupPanel.OpenWith(_ => { });
        var popup = Await<AscensionPopupPanel>();
        Look($"{building}-question");
        Assert.Contains(question, popup.message.Value);
        Click(popup.cancelButton);

        OperationRebootLegacyPanel.OpenWith(Simulation.ServerContent.StageArchetype, null);
        var lamp = Await<OperationRebootLegacyPanel>();
        Host.Run(seconds: 1);
        Click("Strike a match");
        Host.Run(seconds: 4);
        Assert.Equal(button, lamp.proceedLabel.Value);
    }

    [Fact]
    public void The_lamp_is_lit_without_the_player_and_is_dark_again_the_next_time()
    {
        Start();
        var closed = 0;
        OperationRebootLegacyPanel.OpenWith(null, () => closed++);
        var lamp = Await<OperationRebootLegacyPanel>();
        Host.Run(seconds: 30, step: 0.1);
        Assert.Equal((1, 0), (lamp.house.Light, closed));
        Host.Run(seconds: 10, step: 0.1);
        Assert.Equal(1, closed);

        OperationRebootLegacyPanel.OpenWith(null, null);
        Host.Run(seconds: 1);
        Assert.Equal(["The wick is trimmed", "Strike a match"], Read(lamp));
        Assert.Equal(0, lamp.house.Light);
    }

    /// <summary>The match strikes itself after four seconds, and the next button comes where that one was.</summary>
    [Fact]
    public void A_click_that_comes_too_late_for_the_match_skips_neither_the_lighting_nor_the_lamp()
    {
        Start();
        OperationRebootLegacyPanel.OpenWith(Simulation.ServerContent.StageArchetype, null);
        var lamp = Await<OperationRebootLegacyPanel>();
        Host.RunUntil(() => lamp.house.Light > 0);
        ClickLate();
        Assert.InRange(lamp.house.Light, 0.1, 0.5);
        Host.RunUntil(() => lamp.house.Light == 1);
        Host.Run(seconds: 0.2);
        ClickLate();
        Assert.True(lamp.IsOpen);

        Host.Run(seconds: 1);
        Click("On up the hill");
        Assert.False(lamp.IsOpen);

        void ClickLate()
        {
            Host.Click(lamp.proceedButton.Transform.WorldRect.Center);
            Host.Run(seconds: 0.5);
        }
    }

    [Fact]
    public void Beside_the_last_lamp_everybody_stays_until_the_player_says_good_night()
    {
        Start(new HeadStart("great_lamp_again"));
        var closed = 0;
        OperationRebootLegacyPanel.OpenWith(Simulation.ServerContent.StageArchetype, () => closed++);
        var lamp = Await<OperationRebootLegacyPanel>();
        Host.Run(seconds: 60, step: 0.1);
        Look("last-roof");

        Assert.Equal(0, closed);
        Assert.Equal(["11 lamps, 1 day", "Good morning", "Good night"], Read(lamp).Take(3));
        Assert.StartsWith("12: ", lamp.socialShareButton!.dynamicText);
        Assert.Equal(16, lamp.Owner.GetAllInChildren<SkeletonView>().Count(member => member.Transform.Scale.X == 1));

        Click("Good night");
        Host.Tap(Key.Escape);
        Assert.False(Panels.IsPanelOpen<ConfirmationPopupPanel>());
        Host.Run(seconds: 2);
        Assert.Equal(1, closed);
        Assert.Empty(lamp.Owner.GetAllInChildren<SkeletonView>());
    }

    [Fact]
    public void A_building_of_an_encore_has_a_word_said_first_and_then_comes_out_of_the_dark()
    {
        Start();
        (Simulation.ServerContent.rerun, Simulation.ServerContent.rerunNumber) = (true, 2);
        OperationIntroPanel.OpenWith(Simulation.ServerContent, null);
        Await<OperationRerunPopup>();
        Host.Run(seconds: 1);
        Look("rerun");
        Host.Tap(Key.Enter);
        Assert.Contains("Encore 2, building 1", Read(Await<OperationIntroPanel>()));

        Click("Go in");
        Host.RunUntil(() => !Panels.IsPanelOpen<OperationIntroPanel>());
        Host.Run(seconds: 0.1);
        Assert.InRange(ServiceManager.Resolve<SceneFader>().sfCanvasGroup!.Alpha, 0.5, 0.999);
        Host.Run(seconds: 1);
        Assert.True(IdlePanel.IsTopmostAndInteractable);
        Assert.False(ServiceManager.Resolve<SceneFader>().IsDrawn);
    }
}
