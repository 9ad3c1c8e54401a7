using Backend.GameServer.State;

namespace Backend.GameServer.Replies;

/// <summary>The three kinds of records that a reply is an array of.</summary>
internal static class Records
{
    public static object Update(string type, object fields) => new Fields { ["action"] = "update", [type] = fields };

    public static object Delete(string type, object target) => new Fields { ["action"] = "delete", [type] = target };

    /// <summary>A record for the caller of the request, which changes no object of the client.</summary>
    public static object Ephemeral(string key, object value) => new Fields { ["action"] = "ephemeral", [key] = value };

    /// <summary>The rewards of one transaction, which the client passes to the feature that waits for this context.</summary>
    public static object ContextRewards(string context, long contextId, IEnumerable<IssuedReward> rewards) => Ephemeral(
        "context_rewards", new { context, context_id = contextId, contents = rewards.Select(reward => reward.Record()) });
}
