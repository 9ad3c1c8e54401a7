using Backend;
using Engine.Hosting;
using Game.Live;
using Game.Tutorial;
using Game.Ui;
using Play.Tests.Live;

namespace Play.Tests.Story;

/// <summary>The scenes of a live event, and the two dialogues that frame them.</summary>
public sealed class EventStoryTests : EventGame
{
    private const string Dialogue = "a dialogue";

    private readonly List<string> _seen = [];

    [Fact]
    public void A_regatta_begins_with_its_intro_and_only_its_last_scene_is_followed_by_the_outro()
    {
        EnterFirstRegatta();

        WatchUntil(() => _seen.Count == 2 && StoryGame.IsAtHome);
        foreach (var thresholds in new[] { 2, 3, 12 })
        {
            var isOver = false;
            PlotPointService.Current.PlayEventPlotPoint(
                thresholds, allThresholdsComplete: thresholds == 12, () => isOver = true);
            WatchUntil(() => isOver && StoryGame.IsAtHome);
        }

        Assert.Equal([Dialogue, "plot_regatta_01_start", "plot_regatta_01_middle", "plot_regatta_01_end", Dialogue], _seen);
    }

    [Fact]
    public void Whoever_falls_asleep_over_the_intro_of_a_regatta_is_told_only_that_it_is_over()
    {
        EnterFirstRegatta();
        var intro = Await<TutorialDialoguePanel>();

        Host.Clock.Sleep(TimeSpan.FromDays(8));

        Await<EventPopupPanel>();
        Assert.True(intro.IsClosed);
        Host.Tap(Key.Escape);
        AwaitSwitch(intoEvent: false);
    }

    [Fact]
    public void The_end_of_a_regatta_waits_for_its_last_words()
    {
        EnterFirstRegatta();
        WatchUntil(() => _seen.Count == 2 && StoryGame.IsAtHome);
        Simulation.CurrentStage!.generators[0].Buy();
        PlotPointService.Current.PlayEventPlotPoint(thresholdsReached: 12, allThresholdsComplete: true, callback: null);
        WatchUntil(() => StoryGame.Scene is null && Panels.IsPanelOpen<TutorialDialoguePanel>());

        Host.Clock.Sleep(TimeSpan.FromDays(8));

        Host.Run(2, 0.1);
        Assert.True(Panels.IsPanelOpen<TutorialDialoguePanel>() && !Panels.IsPanelOpen<EventPopupPanel>());
        WatchUntil(() => Panels.IsPanelOpen<EventPopupPanel>());
    }

    private void EnterFirstRegatta()
    {
        AdvanceTo(RegattaStart.AddHours(-1));
        Start(new HeadStart("glasshouse") { Events = HeadStartEvents.Recurring, IsAutomated = true, WithStory = true });
        Dismiss();
        Quit(awayFor: TimeSpan.FromHours(2));
        Start();
        Click(DismissUntil<EventEnterPanel>().startButton);
        Await<InputPopupPanel>();
        Host.Type("Moth & Co");
        Host.Tap(Key.Enter);
    }

    private void WatchUntil(Func<bool> condition) => Host.RunUntil(() =>
    {
        if ((StoryGame.Scene ?? (Panels.IsPanelOpen<TutorialDialoguePanel>() ? Dialogue : null)) is { } showing)
        {
            if (_seen.LastOrDefault() != showing)
                _seen.Add(showing);

            Host.Tap(Key.Escape);
        }

        return condition();
    }, step: 0.1);
}
