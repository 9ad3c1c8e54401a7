using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.GameServer.Errands;

/// <summary>The definition of the offer wall: errands that each pay once, from a stage of the main operation on.</summary>
internal sealed class ErrandBoard(Source source)
{
    public StageDefinition From { get; } = source.Reference<StageDefinition>("from");

    public IReadOnlyList<Errand> Errands { get; } =
        [.. source.Children("errand", atLeast: 1).Select(child => new Errand(child))];
}

/// <summary>Something to reach. It is measured by what the player holds, so progress from before the board counts.</summary>
internal sealed class Errand(Source source)
{
    private readonly Measure _measure = source.Choice<Measure>("measure");

    private enum Measure { AgentLevel, GeneratorLevel, Agents, Costumes, Stages }

    public string Key { get; } = source.Key;

    public Localized Title { get; } = source.Localized("title");

    public int Target { get; } = source.Integer("target");

    public Reward Reward { get; } = source.Reward("reward");

    /// <summary>The progress from 0 to the target. Only the main operation counts.</summary>
    public int ProgressOf(Turn turn)
    {
        var main = turn.Catalog.Main;
        return Math.Min(Target, _measure switch
        {
            Measure.AgentLevel => main.Agents.Max(LevelOf),
            Measure.GeneratorLevel => main.Generators.Max(LevelOf),
            Measure.Agents => main.Agents.Count(IsOwned),
            Measure.Costumes => main.Agents.SelectMany(agent => agent.Costumes).Count(IsOwned),
            _ => turn.Player.Main.HighestCompleted,
        });

        int LevelOf(Upgradable item) => turn.Player[item].Level;

        bool IsOwned(Upgradable item) => LevelOf(item) > 0;
    }
}
