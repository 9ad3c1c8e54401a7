using Game.Online.GameServer;
using Game.Rewards.Core.Loot;
using Game.Serialization;

namespace Game.Rewards;

/// <summary>What a loot box held. It has the id of the box's grant, and is kept until the box has been opened.</summary>
[RootObjectStore.Register("loot_box_result", EditorWindowExposure.Multi)]
public sealed class LootBoxResult : RootObject
{
    public GrantableReward[] rewards = [];

    protected override void SerializeFields(IStreamSerializer s) => s.SerializeArray("rewards", ref rewards);
}
