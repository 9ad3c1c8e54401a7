using Game.Online.Resources;
using Game.Rewards.Core.Loot;
using Game.Ui.UISystem;

namespace Game.Rewards;

/// <summary>What the reward panels show when they run with no game around them.</summary>
internal static class SampleRewards
{
    public static IDisplayableResource Machine =>
        new Thing("Hourglass Works", new ImageRef("hourglass_works", "generator_icons"));

    public static LootBoxRevealAsset? Parcel => Runtime.Assets.Find("parcel/parcel") as LootBoxRevealAsset;

    public static Reward[] All =>
    [
        new() { quantity = 12, Resource = new Shards("Hoot", new ImageRef("hoot", null), 4, new ShardState(12, 10, 1)) },
        new() { quantity = 240, Resource = new Thing("Brass", new ImageRef("brass", "currency_icon_atlas_info")) },
        new() { quantity = 3, Resource = new Shards("Pim", new ImageRef("pim", null), 2, new ShardState(7, 20, 2)) },
    ];

    private record Thing(string Name, ImageRef? Icon) : IDisplayableResource
    {
        public string ShortName => Name;
    }

    private sealed record Shards(string Name, ImageRef? Icon, int Rarity, ShardState State)
        : Thing(Name, Icon), IRarityOwner, IShardedRewardArchetype
    {
        public ShardState GetShardState() => State;
    }
}
