using Game.Collection;

namespace Game.Rewards;

/// <summary>A definition whose rewards are shards towards the next level of something.</summary>
public interface IShardedRewardArchetype
{
    /// <summary>All zero while the player does not have the thing.</summary>
    ShardState GetShardState();
}

/// <param name="shards">How many the player has.</param>
/// <param name="nextShards">How many the next level takes; 0 at the top.</param>
/// <param name="level">The present level.</param>
public readonly record struct ShardState(int shards, int nextShards, int level)
{
    public static ShardState Of(IShardUpgradable? owned) =>
        owned is null ? default : new ShardState(owned.Shards, owned.NextLevelCost?.quantity ?? 0, owned.Level);
}
