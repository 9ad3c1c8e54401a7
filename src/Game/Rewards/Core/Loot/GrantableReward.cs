using Game.Serialization;

namespace Game.Rewards.Core.Loot;

/// <summary>A reward that the server has granted.</summary>
public class GrantableReward : Reward
{
    /// <summary>The id of the grant.</summary>
    public long id;

    public override void Serialize(IStreamSerializer s)
    {
        base.Serialize(s);
        s.Serialize("id", ref id);
    }
}
