using Engine;
using Engine.Authoring;
using Engine.Platform;
using Engine.Skeletons;
using Game.Live;

namespace Game.Tests.Live;

/// <summary>Small scripts on the real player and its panel.</summary>
public sealed class PlotPointPlayerTests : TestGame
{
    private readonly PlotPointPlayer _player;
    private readonly PlotPointPanel _panel;
    private int _completions;

    public PlotPointPlayerTests()
    {
        Runtime.Assets.UnmountAll();
        Runtime.Assets.MountUnpacked(ContentFolder.Authored!);
        Provide(new Game.Ui.UIMgr(autoEnterSinglePanel: false));
        Provide(new Game.Shell.GameService());
        _player = Add<PlotPointPlayer>("plotpointplayer/PlotPointPlayer");
        _panel = Add<PlotPointPanel>("plotpointpanel/PlotPointPanel");

        // These tests click at once; a scene in the game first heeds none for a moment.
        _panel.SecondsToSee = 0;
    }

    private SkeletonView Odo => _player.actors.Values.Single();

    [Fact]
    public void A_script_without_shots_is_over_at_once()
    {
        Play("");

        Assert.Equal((1, false), (_completions, _panel.IsOpen));
    }

    [Fact]
    public void Two_clicks_in_one_frame_advance_one_shot()
    {
        Play("<shot/><shot/><shot/>");

        _player.ForceNextShot();
        _player.ForceNextShot();
        Host.Run(seconds: 1);

        Assert.Equal(1, _player.shotIndex);
    }

    [Fact]
    public void A_character_waits_in_the_wings_during_a_shot_that_leaves_it_out()
    {
        Play($"{Shot("mark='L'")}<shot/>{Shot("mark='R'")}");

        List<(string, bool)> places = [];
        for (var shot = 0; shot < 3; shot++, Advance())
            places.Add((Odo.Owner.Parent!.Name, Odo.Flip));

        Assert.Equal([("L", false), ("Wings", false), ("R", true)], places);
    }

    [Theory]
    [InlineData("None", "endMark='R' moveTime='1'", 1)]
    [InlineData("None", "", 0)]
    [InlineData("Caption", "endMark='R' moveTime='1'", 0)]
    public void Only_a_silent_shot_with_a_walk_goes_on_by_itself(string style, string walk, int expectedShot)
    {
        Play(Shot($"mark='L' {walk}", $"textStyle='{style}'") + "<shot/>");

        Host.Run(seconds: 0.9);
        Assert.Equal(0, _player.shotIndex);
        Host.Run(seconds: 5);

        Assert.Equal(expectedShot, _player.shotIndex);
    }

    [Theory]
    [InlineData("Clamp", "Cheer", true)]
    [InlineData("Loop", "Cheer", false)]
    [InlineData("GoToIdle", "Idle", false)]
    public void An_animation_ends_as_its_entry_says(string end, string expected, bool standsStill)
    {
        Play(Shot($"mark='L' animation='Cheer' animationEndBehavior='{end}'"));
        Host.Run(seconds: 2);
        var position = Odo.Position;
        Host.Run(seconds: 0.3);

        Assert.Equal((expected, standsStill), (Odo.Current!.Name, Odo.Position == position));
    }

    [Fact]
    public void Wrong_names_are_reported_with_their_lines_and_the_script_plays_all_the_same()
    {
        Play($"\n<shot cameraAngle='wdie'/>\n{Shot("mark='X'")}\n{Shot("mark='L' animation='Dance'")}");

        Assert.Collection(
            Host.Logged.Where(entry => entry.Level == LogLevel.Warning).Select(entry => entry.Message),
            angle => Assert.Contains("(2): There is no camera angle \"wdie\".", angle),
            mark => Assert.Contains("(3): There is no mark \"X\".", mark),
            animation => Assert.Contains("(4): There is no animation \"Dance\".", animation));

        for (var shot = 0; shot < 3; shot++)
            Advance();

        Assert.Equal(1, _completions);
    }

    [Fact]
    public void What_a_translation_leaves_out_comes_from_the_script()
    {
        const string line = "<shot textStyle='SpeechBubble' speechBubbleCaret='Left' speaker='Odo' text='Evening.'/>";
        Play($"{line}{line}<shot text='A note.'/>", new PlotPointTranslation { shots = [new() { text = "Moin." }] });
        var bubble = _panel.speechBubble;

        Assert.Equal(("Odo", "Moin."), (bubble.speakerNameRight.Value, bubble.dialog.Value));
        Advance();
        Assert.Equal("Evening.", bubble.dialog.Value);
        Advance();
        Assert.Equal((false, true, "A note."), (bubble.Owner.IsActive, _panel.caption.IsActive, _panel.captionText.Value));
    }

    [Fact]
    public void The_hint_comes_after_ten_seconds_on_one_shot()
    {
        Play("<shot/><shot/>");

        Host.Run(seconds: 9.5, step: 0.1);
        Assert.Equal(0, _panel.continueGroup.Alpha);
        Host.Run(seconds: 1.5, step: 0.1);
        Assert.Equal(1, _panel.continueGroup.Alpha);
        Advance();
        Assert.Equal(0, _panel.continueGroup.Alpha);
    }

    [Theory]
    [InlineData("plot_dusk_01_opening", "plot_dusk_01_de")]
    [InlineData("plot_dusk", "plot_dusk_de")]
    public void A_translation_is_in_the_bundle_of_the_first_three_parts_of_the_name(string script, string expected) =>
        Assert.Equal(expected, PlotPointTranslation.BundleFromScript(script, "de"));

    private static T Add<T>(string scene) where T : Component =>
        Runtime.Scenes.Add(Runtime.Assets.Load<Template>(scene)).Roots[0].Get<T>()!;

    private static string Shot(string odo, string attributes = "") =>
        $"<shot {attributes}><blocking><item actor='odo/odo' {odo}/></blocking></shot>";

    private void Play(string shots, PlotPointTranslation? translation = null)
    {
        Mount("test", ("script.xml", $"<PlotPointScript stage='story_sets/set'><shots>{shots}</shots></PlotPointScript>"));
        _panel.Play(_player, Runtime.Assets.Load<PlotPointScript>("test/script"), translation, number: 1, () => _completions++);
    }

    private void Advance()
    {
        Host.Click(_panel.nextShotButton.Owner);
        Host.Run(seconds: 0.1);
    }
}
