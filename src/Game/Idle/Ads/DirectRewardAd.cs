using Game.Rewards.Core.Loot;
using Game.Serialization;

namespace Game.Idle;

/// <summary>An ad that pays a fixed reward, and then rests for a while.</summary>
public sealed class DirectRewardAd : ISerializable
{
    public Reward[] rewards = [];
    public Timestamp respawnIn;

    public void Serialize(IStreamSerializer s)
    {
        s.SerializeArray("rewards", ref rewards);
        s.SerializeTimestamp("respawn_in", ref respawnIn);
    }
}
