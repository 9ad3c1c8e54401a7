using Game.Idle;
using Tickwork;

namespace Game.Collection;

/// <summary>Shorthands for the views of the collection.</summary>
public static class MemberExtensions
{
    /// <summary>The member's definition; null until that has been fetched.</summary>
    public static ICollectionMemberArchetype? GetArchetype(this ICollectionMember? member)
    {
        CollectionHelper.GetArchetypeFromCollectionMember(member, out var archetype);
        return archetype;
    }

    public static IEnumerable<Costume> OwnedCostumes(this ICollectionMember member) => member.Costumes.Values.OfType<Costume>();

    /// <summary>The share of the next level's shards that is held, at most 1; 1 at the top level.</summary>
    public static float ShardProgress(this IShardUpgradable item) =>
        item.NextLevelCost is { quantity: > 0 } cost ? Math.Min((float)item.Shards / cost.quantity, 1) : 1;

    public static int MissingShards(this IShardUpgradable item) =>
        Math.Max(0, (item.NextLevelCost?.quantity ?? 0) - item.Shards);

    /// <summary>Whether there is a next level, and the player has both the shards and the currency for it.</summary>
    public static bool CanBeRaised(this IShardUpgradable item) =>
        item.NextLevelCost is { cost: not { Missing: > 0 } } && item.MissingShards() == 0;

    /// <summary>Whether one level more does something in the current stage. For a collector it always does.</summary>
    public static bool RaisingHelps(this IShardUpgradable item) =>
        item is not IModifier modifier || modifier.modifierDataCollection.RaisingHelps(item.Level);
}
