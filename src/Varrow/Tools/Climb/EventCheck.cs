using Backend;
using Game.Live;

namespace Varrow.Tools.Climb;

/// <summary>
/// Has an <see cref="EventPlayer"/> play the starter event and then a recurring one, to see that each can be played to its last
/// threshold in its time, and be claimed.
/// </summary>
internal static class EventCheck
{
    /// <param name="contentFolder">The folder that holds the definitions.</param>
    /// <returns>In the timeline, a lamp stands for the last threshold.</returns>
    public static (List<Lamp> Timeline, List<string> Findings) Run(string contentFolder)
    {
        using var game = new ScreenlessGame(contentFolder);
        var (timeline, findings) = (new List<Lamp>(), new List<string>());
        try
        {
            game.Server.BeginNewPlayers(new HeadStart("glasshouse") { Events = HeadStartEvents.All });
            game.Start();
            var player = new EventPlayer(game);
            timeline.Add(Win(game, player));
            timeline.Add(Win(game, player));
        }
        catch (Exception problem) when (problem is InterruptedException or TimeoutException)
        {
            findings.Add(problem.Message);
        }

        findings.AddRange(game.Host.Errors.Select(error => error.Message).Distinct());
        return (timeline, findings);
    }

    private static Lamp Win(ScreenlessGame game, EventPlayer player)
    {
        while (!player.IsInside)
            player.TakeTurn();

        var (name, began) = (player.Events.EventOverride!.name, game.Now);
        var progress = new EventThresholdProgress(player.Events.RunningEvent!, game.Operation);
        while (!progress.AtEnd)
        {
            if (player.Events.GetState() != EventState.MainPhase)
                throw new TimeoutException($"{name} is over after {progress.NextTier} of {progress.TierCount} thresholds.");
            player.TakeTurn();
            progress.Update();
        }

        var won = new Lamp(name, began, game.Now);
        player.GoHome();
        player.SitOutThePhase();
        game.Await(() => player.Events.GetState() == EventState.Complete);
        player.TakeTurn();
        return won;
    }
}
