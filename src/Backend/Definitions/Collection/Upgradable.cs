using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.Definitions.Collection;

/// <summary>Something that a player raises level by level: an agent, a costume, a collector or a generator's upgrade.</summary>
internal abstract class Upgradable(Source source, string rootType, string symbol) : Holdable(source, rootType, symbol)
{
    public sealed override bool HasLevels => true;

    /// <summary>The operation in which it counts.</summary>
    public abstract OperationDefinition Operation { get; }

    public abstract int TopLevel { get; }

    /// <summary>The price of the level after this one, with shards as so many of itself; null at the top.</summary>
    public abstract Reward[]? CostAfter(int level);
}
