using Engine;
using Engine.Drawing;
using Engine.Hosting;
using Game.Shell;
using Game.Tutorial;
using Microsoft.Data.Sqlite;
using Play.Tests.Playthrough;

namespace Play.Tests.Tutorials;

/// <summary>The tutorials of the first building, as they are shipped.</summary>
public sealed class KioskTests : TutoredGame
{
    private const string Build = "IdleGenerators:BuyGeneratorButton.0";
    private const string Collect = "IdleGenerators:CollectButton.0";
    private const string Claim = "IdleGoal:GoalComplete.0";
    private const string BuyUnits = "IdleGenerators:BuyUnitsButton.0";

    private static bool HasMothJar => Simulation.CurrentStage!.generators[0].generatorSavedData.isPurchased;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_only_follows_bubbles_and_arrows_buys_at_once_hears_each_line_once_and_lights_the_lamp(bool usesKeyboard)
    {
        var player =
            new ObedientPlayer(Host, name => Look(usesKeyboard ? $"keys-{name}" : name)) { UsesKeyboard = usesKeyboard };
        StartTutored(new() { WithStory = !usesKeyboard });

        player.PlayUntil(() => HasMothJar, withinMinutes: 0.2);
        player.PlayUntil(() => Simulation.ServerContent.currentStageIndex == 1, withinMinutes: 9);

        string[] lines =
        [
            "Welcome!", "Build the Moth Jar", "That glow", "A goal met", "More jars", "Tired paws", "A milestone",
            "The Kettle Lamp", "Yes, that was me", "That is enough",
        ];
        Assert.All(lines, line => Assert.Single(player.Heard, heard => heard.StartsWith(line, StringComparison.Ordinal)));
        Assert.DoesNotContain(Host.Logged, entry => entry.Level >= LogLevel.Warning && entry.Message.Contains("Tutorial"));
        Assert.Empty(Runtime.Scenes.FindAll<HighlightArrow>());
    }

    [Fact]
    public void Who_needs_four_seconds_for_each_step_lights_the_lamp_too()
    {
        StartTutored();

        new ObedientPlayer(Host, _ => { }) { SecondsToAct = 4 }.PlayUntil(
            () => Simulation.ServerContent.currentStageIndex == 1, withinMinutes: 20);
    }

    [Fact]
    public void Who_ignores_every_hint_still_finishes_the_kiosk()
    {
        StartTutored();

        new SightedPlayer(Host, _ => { }).PlayUntil(screen => screen.Goals.Contains("Automate the Glow Oven"));

        Assert.False(Tutorials.HasCommands);
        Assert.Null(Tutorials.StateMachineManager.ActiveStateMachine);
    }

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    [InlineData(800, 1100)]
    public void Only_collecting_is_forced_and_the_hole_stays_on_it_when_the_window_changes(int width, int height)
    {
        PlayTo("collect");
        var offset = Screen.generatorScrollView.Content.Position;

        // While the machine is unveiled, the mask takes the pointer but is not dark yet.
        Assert.Equal(0, Mask.pieces.Get<CanvasGroup>()!.Alpha);
        Tap(BuyUnits);

        Host.Resize(new Vector2(width, height));
        Host.Run(2, Stride);
        Tap(BuyUnits);
        Host.MovePointer(Target(Collect).Transform.WorldRect.Center);
        Host.TurnWheel(new Vector2(0, -4));
        Host.Tap(Key.Escape);
        Host.Run(1, Stride);
        Look($"forced-{width}");

        AssertPointsAt(Collect);
        AssertSame(Target(Collect).Transform.WorldRect, Mask.frame.WorldRect);
        var firstRoom = Screen.antFarmRig.roomRigs[1].Transform.WorldRect;
        Assert.False(Bubble(TutorialTooltipPanel.IfLoaded!)!.WorldRect.Overlaps(firstRoom), "The bubble hides the first machine.");
        Assert.Equal(offset, Screen.generatorScrollView.Content.Position);
        Assert.Equal(1, Simulation.CurrentStage!.generators[0].generatorSavedData.generatorUnit);
        Assert.True(Panels.IsPanelHighestShown(Screen));

        Tap(Collect);
        Hear("A goal met");
        AssertPointsAt(Claim);
        Assert.True(Mask.IsClosed && Screen.generatorScrollView.Vertical);
    }

    [Fact]
    public void Rings_and_arrow_scroll_with_their_target_and_the_bubble_hides_under_a_popup()
    {
        PlayTo("build");
        var arrow = Assert.Single(Runtime.Scenes.FindAll<HighlightArrow>()).arrowTransform;

        Host.MovePointer(Host.ScreenSize / 2);
        Host.TurnWheel(new Vector2(0, -1));
        Host.RunFrames(4);
        AssertPointsAt(Build);
        Assert.Equal(Target(Build).Transform.WorldRect.Center.Y, arrow.WorldPosition.Y, tolerance: 1);

        Host.Tap(Key.Escape);
        Host.RunUntil(() => !Panels.IsPanelHighestShown(Screen));
        Host.Step();
        Assert.Empty(Speech);
        GoHome();
        Assert.StartsWith("Build the Moth Jar", Speech);
    }

    /// <summary>A kill loses the commands that were not sent; here, that is the purchase of the jar.</summary>
    [Theory]
    [InlineData("build", false, "Welcome!", TargetType.None)]
    [InlineData("build", true, "Welcome!", TargetType.None)]
    [InlineData("collect", false, "", TargetType.Goal)]
    [InlineData("collect", true, "Welcome!", TargetType.None)]
    [InlineData("claim", false, "", TargetType.Goal)]
    [InlineData("claim", true, "", TargetType.Goal)]
    [InlineData("more_machines", true, "", TargetType.GeneratorUnits)]
    public void After_leaving_in_any_state_there_is_no_mask_and_the_way_on_is_shown(
        string state, bool isKilled, string line, TargetType pointedAt)
    {
        PlayTo(state);

        if (isKilled)
        {
            Restart();
        }
        else
        {
            Quit();
            Start();
        }

        Host.Run(3, Stride);
        Assert.True(Mask.IsClosed);
        Assert.Equal(line, Speech.Split(' ')[0]);
        Assert.Equal(pointedAt, Runtime.Scenes.FindAll<AutoHighlightRunner>().SingleOrDefault()?.Target.type ?? TargetType.None);
    }

    [Fact]
    public void The_herons_gift_is_explained_while_the_first_goal_lies_unclaimed()
    {
        PlayTo("claim");
        GiveGlim(1_000_000);

        Simulation.CurrentStage!.generators[0].IncrementGeneratorUnit(9);

        Hear("A milestone!");
        AssertPointsAt("IdleGenerators:UnitTargetRewardButton.0");
    }

    /// <summary>Before version 1.0.2, the line about more jars was the last state of the first tutorial.</summary>
    [Theory]
    [InlineData("claim", "claim", "More jars")]
    [InlineData("more_machines", "completed", "Tired paws")]
    public void An_older_save_goes_on_with_the_line_that_is_next(string state, string saved, string next)
    {
        PlayTo(state);
        Quit(meanwhile: () =>
        {
            StopBackend();
            using var database = new SqliteConnection($"Data Source={ServerFolder}/backend.db;Pooling=false");
            database.Open();
            var states = $$"""json('{"first_machine":"{{saved}}"}')""";
            new SqliteCommand($"UPDATE players SET state = json_set(state, '$.Features.tutorials.States', {states})", database)
                .ExecuteNonQuery();
            StartBackend();
        });

        Start();
        for (var rounds = 0; rounds < 3; rounds++)
        {
            Host.Run(3, Stride);
            Tap(Collect);
        }
        Tap(state == "claim" ? Claim : "IdleGoal:GoalComplete.1");
        GoHome();

        Hear(next);
    }

    [Theory]
    [InlineData("collect")]
    [InlineData("more_machines")]
    public void Mask_bubble_and_arrow_allocate_nothing_in_a_frame(string state)
    {
        PlayTo(state);
        if (state == "more_machines")
            Tap(BuyUnits);
        Host.Run(5);
        Action frame = () => Host.Step();

        // Some frames have the game's own work of every second.
        Assert.InRange(Enumerable.Range(0, 60).Count(_ => Allocations.Of(frame) > 0), 0, 6);
    }

    [Fact]
    public void A_save_that_is_past_the_kiosk_sees_none_of_its_tutorials()
    {
        StartTutored(new("observatory"));
        Host.Run(3, Stride);

        Assert.Empty(Speech);
        Assert.Empty(Runtime.Scenes.FindAll<HighlightArrow>());
        Assert.False(Tutorials.HasCommands);
    }

    /// <summary>
    /// What waits behind an ignored hint may be the reveal of a tab, or the line of a fight that is then over.
    /// </summary>
    [Fact]
    public void A_hint_does_not_hold_back_a_tutorial_that_became_due_together_with_it()
    {
        PlayTo("more_machines");
        Panels.GotoPanel<GameSettingsPanel>();
        Await<GameSettingsPanel>();

        var stage = Simulation.CurrentStage!;
        var jar = stage.generators[0].generatorData.id;
        Tutorials.StateMachineManager.FireEvent(
            new() { ["event"] = "generator_automated", ["stage"] = stage.stageData.id, ["symbol"] = jar });
        Fire("ready_to_ascend", stage.stageData.id);
        Assert.Equal(3, Tutorials.QueueSize);
        Panels.ClosePanel<GameSettingsPanel>();
        GoHome();

        Assert.Equal(0, Tutorials.QueueSize);
    }

    [Fact]
    public void A_hint_that_comes_while_the_player_clicks_takes_no_click_and_stays_until_it_could_be_read()
    {
        PlayTo("more_machines");
        GiveGlim(1_000_000);
        Tap(BuyUnits);
        Fire("goal_claimed", Simulation.CurrentStage!.stageData.id);
        Hear("Tired paws");
        var jar = Simulation.CurrentStage.generators[0].generatorSavedData;
        var jars = jar.generatorUnit;

        foreach (var pause in new[] { 0.1, 0.1, 0.6, 1.5 })
        {
            Tap(BuyUnits);
            Host.Run(pause, Stride);
        }
        Assert.StartsWith("Tired paws", Speech);

        Click(Display.gamesettingsButton);
        Settled<GameSettingsMenu>();
        Assert.Empty(Speech);
        Host.Tap(Key.Escape);
        Hear("Tired paws");

        Host.Run(5, Stride);
        Tap(BuyUnits);
        Assert.Equal(("", jars + 5), (Speech, jar.generatorUnit));
    }

    private void PlayTo(string state)
    {
        StartTutored();
        Dismiss("Welcome!");
        Hear("Build the Moth Jar");
        if (state == "build")
            return;

        Tap(Build);
        Hear("That glow");
        if (state == "collect")
            return;

        Host.Run(2, Stride);
        Tap(Collect);
        Hear("A goal met");
        if (state == "claim")
            return;

        Tap(Claim);
        GoHome();
        Hear("More jars");
        AssertPointsAt(BuyUnits);
    }
}
