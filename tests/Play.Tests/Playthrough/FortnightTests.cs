using Backend;
using Engine.Hosting;
using Game.Currency;
using Game.Framework;
using Play.Tests.Live;

namespace Play.Tests.Playthrough;

/// <summary>
/// Two weeks of short visits without a cheat: the first evening, then three times a day. It takes many minutes, so it runs only
/// with <c>-explicit on</c>. It writes down when each building was reached, and what the player had on every visit.
/// </summary>
public sealed class FortnightTests(ITestOutputHelper output) : PlayedGame(new HeadlessOptions { ScreenSize = new(1280, 720) })
{
    private const int Days = 14;
    private const double FirstEvening = 90, Visit = 9, VisitToEvent = 4;

    /// <summary>Hours from one visit to the next, from the morning on.</summary>
    private static readonly double[] Breaks = [5, 6, 13];

    [Theory(Explicit = true)]
    [InlineData("en")]
    [InlineData("de")]
    public void Short_visits_lead_through_both_rounds_and_nothing_is_in_the_way(string language)
    {
        LanguageManager.SetLanguage(language);
        Start(new HeadStart { WithTutorials = true, WithStory = true, Events = HeadStartEvents.All });
        var diary = new Diary(this, language);
        var player = new CuriousPlayer(this, diary) { WaitsForInvitations = true };
        try
        {
            player.PlayFor(FirstEvening);
            for (var visit = 0; visit < Days * Breaks.Length; visit++)
            {
                player.AvoidsEvents = true;
                if (EventGame.IsInEvent)
                    player.LeaveTheEvent();
                player.PlayFor(1);
                player.LeaveAndReturn(TimeSpan.FromHours(Breaks[(visit + 2) % Breaks.Length]));
                player.AvoidsEvents = false;
                player.PlayFor(VisitToEvent);
                player.AvoidsEvents = true;
                player.PlayFor(Visit);
                output.WriteLine(Report(visit));
            }
        }
        finally
        {
            output.WriteLine(diary.Close());
        }

        Assert.Empty(diary.Flaws);
        Assert.True(Simulation.ServerContent.rerun);
    }

    private string Report(int visit)
    {
        var (stage, me) = (Simulation.CurrentStage!, EventGame.Me);
        var goals = stage.activeGoals.OfType<Tickwork.IGoal>()
            .Select(goal => $"{goal.goalSequenceSavedData.progression:g3}/{goal.targetProgression:g3}");
        return $"Visit {visit + 1}, {Host.Clock.GetUtcNow():ddd d HH:mm}: {stage.stageData.id}, brass {Balance(CurrencySymbols.Soft)}, "
            + $"sunstones {Balance(CurrencySymbols.Hard)}, members {string.Join(' ', me.collection.Select(each => each.Level))}, "
            + $"goals {string.Join(", ", goals)}";
    }
}
