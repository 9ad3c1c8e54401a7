using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.GameServer.State;
using Tickwork;
using Generator = Backend.GameServer.State.Generator;

namespace Backend.GameServer.Rules;

/// <summary>What the generators of an operation make with the bonuses that the player has at this moment.</summary>
internal sealed class Production
{
    private readonly Operation _operation;
    private readonly List<(Bonus Bonus, int Level)> _bonuses = [];

    public Production(Turn turn, Operation operation, bool isBoosted)
    {
        _operation = operation;
        foreach (var (symbol, holding) in turn.Player.Holdings)
        {
            IReadOnlyList<Bonus> bonuses = turn.Catalog.Find(symbol) switch
            {
                AgentDefinition agent when agent.Operation == operation.Definition => agent.Bonuses,
                CostumeDefinition costume when costume.Agent.Operation == operation.Definition => costume.Bonuses,
                GeneratorDefinition generator => generator.UpgradeBonuses,
                _ => [],
            };
            _bonuses.AddRange(bonuses.Select(bonus => (bonus, holding.Level)));
        }

        if (isBoosted && operation.Definition.Ads.Boost is { } boost)
        {
            var category = (CategoryDefinition)turn.Catalog.Find(CategoryDefinition.BoostSymbol)!;
            _bonuses.Add((new Bonus(category, null, [boost.Multiplier]), 1));
        }
    }

    public double AutomatedPerSecond => _operation.Generators.Where(generator => generator.IsAutomated).Sum(PerSecond);

    /// <summary>The income as if somebody emptied every generator the moment it is full.</summary>
    public double TotalPerSecond => _operation.Generators.Where(generator => generator.Units > 0).Sum(PerSecond);

    public static Production Current(Turn turn, Operation operation) => new(turn, operation, operation.BoostEndsAt > turn.Now);

    /// <summary>The most that the client can have seen: what it reports may stem from a boost that has run out since.</summary>
    public static Production AtBest(Turn turn, Operation operation) => new(turn, operation, operation.BoostEndsAt is not null);

    public double Payout(Generator generator) =>
        ModifierMath.ModifyValue(generator.Units * generator.Room.Payout, Terms(generator, ModifierTarget.GeneratorPayout));

    public double Cycle(Generator generator) =>
        ModifierMath.ModifyCycle(generator.Room.Cycle, Terms(generator, ModifierTarget.GeneratorSpeed));

    public double PerSecond(Generator generator) => Payout(generator) / Cycle(generator);

    private IEnumerable<ModifierTerm> Terms(Generator generator, ModifierTarget target) =>
        from line in _bonuses.Append((Bonus: generator.Room.MilestoneBonus, Level: generator.MilestonesReached))
        where line.Level > 0 && line.Bonus.Category.Target == target && line.Bonus.Affects(generator.Room.Generator)
        select line.Bonus.At(line.Level);
}
