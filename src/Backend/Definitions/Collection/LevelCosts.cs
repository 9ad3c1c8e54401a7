using Backend.Definitions.Reading;

namespace Backend.Definitions.Collection;

/// <summary>What the second level of something costs in shards and currency, then the third, and so on.</summary>
internal class LevelCosts(Source source)
{
    private readonly LevelCost[] _steps = [.. source.Children("level").Select(Read)];

    public int TopLevel => _steps.Length + 1;

    /// <summary>The price of the level after <paramref name="level"/>; null at the top.</summary>
    public LevelCost? After(int level) => _steps.ElementAtOrDefault(level - 1);

    private static LevelCost Read(Source level) => level.Reward("cost") is { Resource: CurrencyDefinition } cost
        ? new LevelCost(level.Integer("shards"), cost)
        : throw level.Problem("\"cost\" must be in a currency");
}

internal sealed record LevelCost(int Shards, Reward Currency)
{
    public Reward[] For(Upgradable item) => [new Reward(item, Shards), Currency];

    public object Record() => new { quantity = Shards, cost = Currency.CostRecord() };
}
