using Backend;
using Engine;
using Game.Bundles;
using Game.DevConsole;
using Game.Framework;
using Game.IdleScreen;
using Game.Live;
using Game.Online.Platform;
using Game.Rewards;
using Game.Shell;
using Game.Ui;

namespace Play.Tests.Story;

/// <summary>Which scene plays when, and that none of them can hold the game up.</summary>
public sealed class StoryTests : StoryGame
{
    private const int Buildings = 12;

    private static readonly HeadStart NewPlayer = new() { WithStory = true };

    private static readonly string[] FirstRound =
    [
        "01_opening", "01_before", "02_start", "02_goal", "02_end", "03_start", "03_before", "04_start", "04_goal", "04_before",
        "05_start", "05_before", "05_end", "06_start", "06_goal", "06_before", "06_end",
    ];

    private static readonly string[] SecondRound =
    [
        "07_start", "07_goal", "07_before", "08_start", "08_goal", "08_post", "09_start", "09_goal", "09_before",
        "10_start", "10_goal", "10_before", "11_start", "11_goal", "11_before", "12_start", "12_goal", "12_before", "12_end",
    ];

    [Fact]
    public void The_opening_follows_the_third_goal()
    {
        GameCommands.goalGodMode = true;
        Start(NewPlayer);

        for (var goal = 1; goal <= 6; goal++)
        {
            ClaimAGoal();
            Assert.Equal(goal < 3 ? [] : ["plot_dusk_01_opening"], Seen);
        }

        Assert.True(Panels.IsPanelOpen<MainHUDPanel>());
        Assert.True(Screen.idleMusic!.isPlaying);
    }

    [Fact]
    public void A_climb_plays_every_scene_once_and_in_order_and_an_encore_plays_none()
    {
        GameCommands.goalGodMode = true;
        Start(NewPlayer);

        for (var building = 0; building < Buildings + Buildings / 2; building++)
        {
            var lastScene = Simulation.ServerContent.StageArchetype!.plotPoints!.goal_progress!.LastOrDefault()?.goals ?? 0;
            for (var goal = 0; goal < lastScene; goal++)
                ClaimAGoal();

            var stage = Simulation.CurrentStage;
            LightTheLamp();
            GoOnUntil(() => Simulation.CurrentStage != stage && IsAtHome);
        }

        Assert.Equal(FirstRound.Concat(SecondRound).Select(scene => $"plot_dusk_{scene}"), Seen);
        Assert.DoesNotContain(Host.Logged, entry => entry.Message.Contains("There is no") || entry.Message.Contains("missing"));
    }

    [Fact]
    public void The_end_of_the_story_waits_for_a_player_who_leaves_in_the_middle_of_it()
    {
        Start(NewPlayer with { At = "great_lamp_again" });
        GoOnUntil(() => IsAtHome);
        OperationRebootLegacyPanel.OpenWith(Simulation.ServerContent.StageArchetype, null);
        SayGoodNight();

        // The next player on this computer has seen none of it.
        Simulation.HandleQuit();
        ServiceManager.Resolve<PlatformService>().ClearToken();
        Quit();
        Start();
        GoOnUntil(() => IsAtHome);
        LightTheLamp();
        GoOnUntil(() => Simulation.ServerContent.rerun);

        Quit();
        Start();
        GoOnUntil(() => Scene == "plot_dusk_12_end");
        Look("end-made-up-for");
        SayGoodNight();
        Await<OperationRerunPopup>();

        Quit();
        Start();
        Await<OperationRerunPopup>();
    }

    [Fact]
    public void The_first_scene_of_a_building_replays_until_something_is_built()
    {
        Start(NewPlayer with { At = "bakehouse" });
        GoOnUntil(() => Scene is not null);

        Quit();
        Start();
        Await<OperationIntroPanel>();
        GoOnUntil(() => Scene == "plot_dusk_02_start");
        GoOnUntil(() => IsAtHome);
        Simulation.CurrentStage!.generators[0].Buy();

        Quit();
        Start();
        Assert.True(IsAtHome);
    }

    [Fact]
    public void Behind_the_last_scene_of_a_building_the_next_office_fills_with_its_people()
    {
        Start(NewPlayer with { At = "bakehouse", IsAutomated = true });
        LightTheLamp();
        GoOnUntil(() => Seen.Contains("plot_dusk_02_end") && IsAtHome);
        Host.Run(seconds: 1);

        var office = Screen.antFarmRig.roomRigs[0].Owner.GetInChildren<DravellaOfficeRig>()!;
        Assert.All(office.agentRigs, agent => Assert.True(agent.skeletonView.Visible));
    }

    [Fact]
    public void A_scene_in_the_middle_of_a_building_comes_again_until_it_has_been_seen_to_its_end()
    {
        GameCommands.goalGodMode = true;
        Start(NewPlayer);
        ClaimAGoal();
        ClaimAGoal();
        var stage = Simulation.CurrentStage!;
        stage.ClaimGoalFancy(stage.activeGoals.First(goal => goal is not null)!, null);
        GoOnUntil(() => Panels.IsPanelOpen<RewardPopupPanel>());

        Quit();
        Start();
        GoOnUntil(() => Scene == "plot_dusk_01_opening");

        Restart();
        GoOnUntil(() => Scene == "plot_dusk_01_opening");
        GoOnUntil(() => IsAtHome);

        AssertNoSceneAtTheNextStart();

        // Earlier versions have noted nothing.
        foreach (var key in Runtime.Preferences.Keys.ToArray())
        {
            if (key.StartsWith("story_told", StringComparison.Ordinal))
                Runtime.Preferences.Delete(key);
        }

        AssertNoSceneAtTheNextStart();

        void AssertNoSceneAtTheNextStart()
        {
            Quit();
            Start();
            Host.Run(seconds: 2, Stride);
            Assert.Null(Scene);
        }
    }

    [Fact]
    public void The_curtain_closes_softly_before_a_scene_and_stays_closed_between_that_and_the_fight()
    {
        Start(NewPlayer);
        var curtain = ServiceManager.Resolve<SceneFader>();
        LightTheLamp();
        Host.Step(0.05);
        Assert.InRange(curtain.sfCanvasGroup!.Alpha, 0.1f, 0.9f);
        Assert.True(Panels.IsAnyUILocked);

        GoOnUntil(() => Scene is not null);
        GoOnUntil(() => Actors.State == PlotPointPlayer.ShotState.Complete);
        while (!Panels.IsPanelOpen<BossFightPanel>())
        {
            Host.Step(0.02);
            Assert.True(Scene is not null || curtain is { sceneFaderCanvas.Enabled: true, sfCanvasGroup.Alpha: > 0.9f });
        }
    }

    [Fact]
    public void A_fight_waits_for_a_scene_that_still_plays()
    {
        Start(NewPlayer);
        PlotPointService.Current.PlayPlotPoint(new AssetBundleReference("plot_dusk_01_opening", "plot_dusk_01_opening"), null);
        GoOnUntil(() => Scene is not null);

        BossFightPanel.OpenWith(Simulation.ServerContent.StageArchetype!.shootoutConfig, onGameOver: _ => { });

        GoOnUntil(() => Panels.IsPanelOpen<BossFightPanel>());
        Assert.Equal(["plot_dusk_01_opening", "plot_dusk_01_before"], Seen);
    }

    [Fact]
    public void Quitting_in_the_scene_before_a_lamp_leaves_the_lamp_to_be_lit()
    {
        Start(NewPlayer);
        LightTheLamp();
        GoOnUntil(() => Scene == "plot_dusk_01_before");

        Quit();
        Start();
        Host.Run(seconds: 2, Stride);
        Assert.Equal((null, 0), (Scene, Simulation.ServerContent.stagesCompleted));

        LightTheLamp();
        GoOnUntil(() => Scene == "plot_dusk_01_before");
        GoOnUntil(() => Simulation.ServerContent.stagesCompleted == 1);
    }

    [Fact]
    public void Quitting_in_the_last_scene_of_a_building_keeps_the_ascension_and_the_end_comes_again()
    {
        Start(NewPlayer with { At = "bakehouse", IsAutomated = true });
        LightTheLamp();
        GoOnUntil(() => Scene == "plot_dusk_02_end");

        Quit();
        Start();
        GoOnUntil(() => Scene == "plot_dusk_02_end");
        GoOnUntil(() => Panels.IsPanelOpen<OperationRebootLegacyPanel>());
        Assert.Equal("The Bakehouse", Await<OperationRebootLegacyPanel>().operationTitle.Value);
        GoOnUntil(() => Scene == "plot_dusk_03_start");

        Quit();
        Start();
        Await<OperationIntroPanel>();
        GoOnUntil(() => IsAtHome);
        Assert.Equal(["plot_dusk_02_end", "plot_dusk_03_start"], Seen);
    }

    [Fact]
    public void Scenes_that_are_due_together_take_turns_and_a_missing_one_is_passed_over()
    {
        Start();
        List<string> ended = [];
        string[] scripts = ["plot_dusk_08_start", "plot_nowhere", "plot_dusk_09_start"];

        foreach (var script in scripts)
            PlotPointService.Current.PlayPlotPoint(new AssetBundleReference(script), () => ended.Add(script));

        GoOnUntil(() => ended.Count == scripts.Length && IsAtHome);

        Assert.Equal(scripts, ended);
        Assert.Equal([scripts[0], scripts[2]], Seen);
        Assert.Contains(TakeErrors(), error => error.Contains("could not be loaded"));
        Assert.DoesNotContain(scripts[0], ServiceManager.Resolve<AssetBundleManager>().GetActivelyLoadedBundlesDebug());
    }

    [Fact]
    public void Clicks_that_go_on_from_before_a_scene_pass_over_none_of_its_lines_and_a_fast_reader_may_click_on()
    {
        Start();
        ClickFor(0.5);
        PlotPointService.Current.PlayPlotPoint(new AssetBundleReference("plot_dusk_08_start"), null);

        ClickFor(4);
        Assert.Equal(("plot_dusk_08_start", 0), (Scene, Actors.shotIndex));

        Host.Run(0.6);
        ClickFor(0.9);
        Assert.Equal(3, Actors.shotIndex);

        void ClickFor(double seconds)
        {
            for (var end = Time.RealSinceStart + seconds; Time.RealSinceStart < end; Host.Run(0.25))
                Host.Click(Vector2.One);
        }
    }

    /// <summary>
    /// With VARROW_PICTURES, it leaves a picture of every shot. German lines are the longest, and a wide window has least room.
    /// </summary>
    [Theory]
    [InlineData("en", 1104)]
    [InlineData("de", 1472)]
    public void Every_line_is_in_the_players_language_and_fits_on_the_screen(string language, int width)
    {
        Host.Resize(Host.ScreenSize with { X = width });
        LanguageManager.SetLanguage(language);
        Start();
        var scripts = ServiceManager.Resolve<AssetBundleManager>().GetAllAssetBundleNames()
            .Where(name => name.StartsWith("plot_", StringComparison.Ordinal))
            .Where(name => !name.EndsWith("_de", StringComparison.Ordinal));

        foreach (var script in scripts.Order().ToArray())
        {
            var isOver = false;
            PlotPointService.Current.PlayPlotPoint(new AssetBundleReference(script), () => isOver = true);
            Host.RunUntil(() => isOver || Scene is not null);
            while (!isOver)
            {
                if (Actors.State == PlotPointPlayer.ShotState.Playing)
                    WatchShot(language);

                Host.Step(Stride);
            }
        }
    }

    /// <summary>Waits until the last lamp burns, and leaves it.</summary>
    private void SayGoodNight()
    {
        GoOnUntil(() => Panels.IsPanelOpen<OperationRebootLegacyPanel>());
        Host.Run(20, Stride);
        Look("last-lamp");
        Click("Good night");
    }

    private void WatchShot(string language)
    {
        var (panel, index) = (Await<PlotPointPanel>(), Actors.shotIndex);
        var shot = Actors.script!.shots[index];
        Host.Run(seconds: 1.1, Stride);
        if (Actors.shotIndex != index)
            return;

        Look($"{language}-{Scene}-{index + 1}");
        if (shot.text.Length > 0)
        {
            var words = panel.caption.IsActive ? panel.captionText : panel.speechBubble.dialog;
            var (paper, screen) = (words.Transform.Parent!.WorldRect, new Rect(Vector2.Zero, Host.ScreenSize));
            Assert.Equal(language == "en", words.Value == shot.text);
            Assert.True(screen.Contains(paper.Min) && screen.Contains(paper.Max), $"{words.Value} leaves the screen.");
        }

        Click(panel.nextShotButton);
    }

    private void ClaimAGoal()
    {
        var stage = Simulation.CurrentStage!;
        var completed = stage.stageSavedData.GetNumberOfCompletedGoals();
        stage.ClaimGoalFancy(stage.activeGoals.First(goal => goal is not null)!, null);
        GoOnUntil(() => stage.stageSavedData.GetNumberOfCompletedGoals() > completed && IsAtHome);
    }
}
