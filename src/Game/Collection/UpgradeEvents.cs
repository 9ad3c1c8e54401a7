using Game.Currency;
using Game.Online.GameServer;

namespace Game.Collection;

/// <summary>
/// Tells the badges, through the event buffer, that something has just gathered the shards for its next level.
/// </summary>
public static class UpgradeEvents
{
    public const string ShardsUpgradableDirty = "UE.SUD";
    public const string GeneratorUpgradableDirty = "UE.GUD";

    public static void MaybeNotifyShards(int newShards, int oldShards, LevelCost? cost) =>
        NotifyIfReached(ShardsUpgradableDirty, newShards, oldShards, cost);

    public static void MaybeNotifyGenerator(int newShards, int oldShards, LevelCost? cost) =>
        NotifyIfReached(GeneratorUpgradableDirty, newShards, oldShards, cost);

    private static void NotifyIfReached(string key, int newShards, int oldShards, LevelCost? cost)
    {
        if (cost is not null && oldShards < cost.quantity && cost.quantity <= newShards)
            EventBuffer.TryNotify(key);
    }
}
