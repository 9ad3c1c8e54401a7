using Game.Bundles;
using Game.Framework;
using Game.Live;
using Game.Tutorial;

namespace Play.Tests.Shell;

public sealed class DialogueTests : PlayedGame
{
    private int _ended;

    public DialogueTests() => Start();

    [Fact]
    public void A_tap_finishes_the_line_and_the_next_goes_on()
    {
        TutorialDialoguePanel.OpenWithRepeatableDialogueScript("event_intro", () => _ended++);
        var panel = Await<TutorialDialoguePanel>();
        var words = panel.speechBubble.dialog;
        Host.Run(seconds: 0.5);
        Look("dialogue-writing");
        AssertNameIsOnBubble(panel.speechBubble, "Varrow");
        Assert.InRange(words.VisibleCharacters, 1, words.CharacterCount - 1);

        Tap(panel);
        Assert.True(words.VisibleCharacters >= words.CharacterCount);
        Assert.StartsWith("Boats!", words.Value);

        Tap(panel);
        Host.Run(seconds: 3);
        Look("dialogue-answer");
        AssertNameIsOnBubble(panel.speechBubble, "Dravella");
        Assert.Equal(0, _ended);

        Tap(panel);
        Assert.Equal((1, true), (_ended, panel.IsClosed));
    }

    [Fact]
    public void A_scene_may_begin_where_another_ends()
    {
        TutorialDialoguePanel.OpenWithRepeatableDialogueScript("event_intro", () =>
            TutorialDialoguePanel.OpenWithRepeatableDialogueScript("event_outro", () => _ended++));
        var panel = Await<TutorialDialoguePanel>();
        for (var line = 0; line < 4; line++)
        {
            Assert.Equal(0, _ended);
            Host.Run(seconds: 3);
            Tap(panel);
        }

        Assert.Equal((1, true), (_ended, panel.IsClosed));
    }

    [Fact]
    public void A_line_that_comes_while_another_shows_waits_for_its_end()
    {
        TutorialDialoguePanel.OpenWithRepeatableDialogueScript("event_outro", () => Assert.Equal(1, ++_ended));
        Action withdrawn = () => Assert.Fail("It was taken back.");
        TutorialDialoguePanel.OpenWith("Varrow", "Never", "varrow", leftSide: true, holoEffect: false, withdrawn);
        TutorialDialoguePanel.OpenWith("Varrow", "My turn", "varrow", leftSide: true, holoEffect: false, () => _ended++);
        var panel = Await<TutorialDialoguePanel>();
        TutorialDialoguePanel.Withdraw(withdrawn);

        while (_ended == 0)
        {
            Assert.NotEqual("My turn", panel.speechBubble.dialog.Value);
            Host.Run(seconds: 3);
            Tap(panel);
        }

        Host.Run(seconds: 2);
        Assert.Equal((true, "My turn"), (panel.IsOpen, panel.speechBubble.dialog.Value));
        Tap(panel);
        Host.Run(seconds: 1);
        Assert.Equal((2, true), (_ended, panel.IsClosed));
    }

    [Fact]
    public void A_missing_scene_ends_at_once_and_leaves_no_lock()
    {
        TutorialDialoguePanel.OpenWithRepeatableDialogueScript("never_written", () => _ended++);
        Host.RunUntil(() => _ended == 1);

        Assert.False(Panels.IsAnyUILocked);
        Assert.Contains("Expected a dialogue scene", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_scene_whose_panel_cannot_be_loaded_ends_all_the_same()
    {
        ServiceManager.Resolve<AssetBundleManager>().baseDownloadUrl = "file:///nowhere/";
        TutorialDialoguePanel.OpenWithRepeatableDialogueScript("event_intro", () => _ended++);
        Host.RunUntil(() => _ended == 1);

        Assert.False(Panels.IsAnyUILocked);
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void A_scene_that_arrives_leaves_the_lock_of_a_request_alone()
    {
        Panels.IsUILocked = true;
        TutorialDialoguePanel.OpenWithRepeatableDialogueScript("event_intro", callback: null);
        Host.RunUntil(Panels.IsPanelOpen<TutorialDialoguePanel>);
        Assert.True(Panels.IsUILocked);

        Panels.IsUILocked = false;
        Await<TutorialDialoguePanel>();
    }

    /// <summary>Beyond the bubble's sides, it would lie on the speaker's face.</summary>
    private static void AssertNameIsOnBubble(PlotPointSpeechBubble bubble, string name)
    {
        var (card, label) = (bubble.Transform.WorldRect, Assert.Single(
            new[] { bubble.speakerNameLeft, bubble.speakerNameRight }, label => label.IsRunning));
        Assert.Equal(name, label.Value);
        Assert.True(label.Transform.WorldRect.Min.X > card.Min.X && label.Transform.WorldRect.Max.X < card.Max.X);
    }

    private void Tap(TutorialDialoguePanel panel)
    {
        Click(panel.exitButton);
        Host.RunFrames(2);
    }
}
