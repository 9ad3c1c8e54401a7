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
    /// <summary>How far the shards go towards the next level: more than 1 if some will be left over, and 1 at the top.</summary>
    public float Progress => nextShards > 0 ? (float)shards / nextShards : 1;

    /// <summary>"7/20", or words for the top level.</summary>
    public string ProgressText => nextShards > 0 ? $"{shards}/{nextShards}" : LanguageManager.Get("MaxFill");

    public static ShardState Of(IShardUpgradable? owned) =>
        owned is null ? default : new ShardState(owned.Shards, owned.NextLevelCost?.quantity ?? 0, owned.Level);
}
