using Game.Rewards.Core.Loot;
using Game.Serialization;

namespace Game.Online.GameServer;

/// <summary>Rewards that the server has granted for a transaction of some feature.</summary>
public sealed class ContextRewards : ISerializable
{
    /// <summary>The feature, such as "announcements" or "payments".</summary>
    public string? context;

    /// <summary>The feature's transaction; 0 if there is none.</summary>
    public long context_id;

    public GrantableReward[] contents = [];

    /// <summary>The grant in a reply or a message. Where there is none, the result has no context.</summary>
    public static ContextRewards In(APIPayload? payload)
    {
        var grant = new ContextRewards();
        payload?.DeserializeInto("context_rewards", grant);
        return grant;
    }

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("context", ref context);
        s.Serialize("context_id", ref context_id);
        s.SerializeArray("contents", ref contents);
    }
}
