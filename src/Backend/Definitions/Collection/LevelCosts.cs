using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.Definitions.Collection;

/// <summary>What the second level of something costs in shards and currency, then the third, and so on.</summary>
internal class LevelCosts(Source source)
{
    private readonly (int Shards, Reward Cost)[] _steps = [.. source.Children("level").Select(Read)];

    public int TopLevel => _steps.Length + 1;

    /// <summary>The price of the level after <paramref name="level"/>; null at the top.</summary>
    public object? RecordAfter(int level) =>
        level < TopLevel ? new { quantity = _steps[level - 1].Shards, cost = _steps[level - 1].Cost.CostRecord() } : null;

    private static (int, Reward) Read(Source level) => level.Reward("cost") is { Resource: CurrencyDefinition } cost
        ? (level.Integer("shards"), cost)
        : throw level.Problem("\"cost\" must be in a currency");
}

/// <summary>The levels of a generator's upgrade: their costs, and the bonus that each gives to that generator.</summary>
internal sealed class Upgrades(Source source) : LevelCosts(source)
{
    public CategoryDefinition Category { get; } = source.Reference<CategoryDefinition>("category");

    public IReadOnlyList<double> Amounts { get; } = source.Numbers("amounts");
}
