using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards.Core.Loot;
using Game.Serialization;

namespace Game.Idle;

/// <summary>The part of an answer that tells the caller what a claim has paid.</summary>
public class GrantedRewards : ISerializable
{
    public GrantableReward[] rewards = [];

    public void Serialize(IStreamSerializer s) => s.SerializeArray("rewards", ref rewards);

    /// <summary>
    /// Reads the record under <paramref name="key"/>, and goes on once every definition asked for has arrived.
    /// </summary>
    internal void Read(Response response, string key, Action next)
    {
        response.payload?.DeserializeInto(key, this);
        ResourceCache.Current.WaitForComplete(next);
    }
}
