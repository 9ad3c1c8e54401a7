using Backend.Definitions;

namespace Varrow.Tools.Climb;

/// <summary>One finished building. Times are seconds since the player began.</summary>
internal sealed record Lamp(string Building, double Began, double Lit)
{
    public const string Heading = "                                  from  lamp lit      took";

    public override string ToString() => $"{Building,-30}{Clock(Began),8}{Clock(Lit),10}{Clock(Lit - Began),10}";

    private static string Clock(double seconds) => TimeSpan.FromSeconds(Math.Round(seconds)) switch
    {
        { TotalHours: < 1 } time => $"{time.Minutes}:{time.Seconds:00}",
        { TotalDays: < 2 } time => $"{(int)time.TotalHours}h{time.Minutes:00}",
        var time => $"{time.Days}d{time.Hours:00}h",
    };
}

/// <summary>Has a <see cref="SensiblePlayer"/> play the whole climb, to see that it can be done and how long it takes.</summary>
internal static class ClimbCheck
{
    /// <summary>A building that takes longer counts as one that cannot be finished.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromDays(4);

    /// <param name="contentFolder">The folder that holds the definitions.</param>
    /// <param name="buildings">Stops after so many.</param>
    /// <param name="patience">The longest time that a building may take; by default <see cref="Patience"/>.</param>
    /// <param name="seed">Of the dice, which decide what parcels and the market hold. By default the luck is average.</param>
    public static (List<Lamp> Timeline, List<string> Findings) Run(
        string contentFolder, int buildings = int.MaxValue, TimeSpan? patience = null, int seed = 15)
    {
        if (DefinitionCheck.Run(contentFolder).Count > 0)
            return ([], ["It cannot be played until the definitions are in order."]);

        using var game = new ScreenlessGame(contentFolder, seed);
        var (timeline, findings) = (new List<Lamp>(), new List<string>());
        try
        {
            game.Start();
            var player = new SensiblePlayer(game);
            while (!game.Operation.rerun && game.Operation.currentStageIndex < buildings)
                timeline.Add(Finish(game, player, patience ?? Patience));
        }
        catch (Exception problem) when (problem is InterruptedException or TimeoutException)
        {
            findings.Add(problem.Message);
        }
        findings.AddRange(game.Host.Errors.Select(error => error.Message).Distinct());
        return (timeline, findings);
    }

    private static Lamp Finish(ScreenlessGame game, SensiblePlayer player, TimeSpan patience)
    {
        var (title, began) = (game.Operation.StageArchetype!.title, game.Now);
        while (!game.Stage.CanAscend())
        {
            if (game.Now - began > patience.TotalSeconds)
                throw new TimeoutException($"{title} is not finished after {patience.TotalDays} days: {OpenGoals(game)}");
            player.TakeTurn();
        }

        var lamp = new Lamp(title, began, game.Now);
        player.TakeTurn();
        return lamp;
    }

    private static string OpenGoals(ScreenlessGame game) => string.Join("; ", game.Operation.Goals
        .Where(goal => goal.Archetype is not null)
        .Select(goal => $"{goal.Name} ({goal.ProgressionLocalized} of {goal.TargetProgressionLocalized})"));
}
