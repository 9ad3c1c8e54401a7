using Game.Currency;
using Game.Online.GameServer.Account;
using Game.Online.Platform.Payments;
using Game.Online.Resources;
using Game.Rewards;
using ImageRef = Game.Ui.UISystem.ImageRef;

namespace Game.Store;

/// <summary>
/// Made-up definitions for the market's panels when a tool or a test opens them directly, with or without a running game.
/// </summary>
internal static class SampleGoods
{
    private static Resource Brass =>
        Cached(-1, "brass", new CurrencyArchetype { name = "Brass", icon = new("brass", "currency_icon_atlas_info") });

    public static Resource Ribbon => Cached(-2, "ribbon", new Thing("Ribbon", new("icon_ribbon", "ui_icons_general"), held: 5));

    public static Resource Hoot => Cached(-3, "hoot", new Member("Hoot", new("hoot"), rarity: 4, new ShardState(6, 10, 1)));

    public static Resource Pim => Cached(-4, "pim", new Member("Pim", new("pim"), rarity: 2, new ShardState(7, 20, 2)));

    /// <summary>A listing that sells these goods for brass.</summary>
    public static PlayerListingView Listing(int price, params (Resource Resource, int Count)[] goods) => new()
    {
        offer =
        {
            price = new Price { type = Price.InGameCurrency, symbol = Brass.full_resource_symbol, amount = price },
            obtain = [.. goods.Select(each => new Obtain(spec: each.Resource.full_resource_symbol, count: each.Count))],
        },
    };

    /// <summary>Listings name their goods by symbol, so the views look for them in the cache.</summary>
    private static Resource Cached(long id, string key, Resource resource)
    {
        if (!ServiceManager.CanResolve<ResourceCache>())
            ServiceManager.ProvideWithDefaultContainer(new ResourceCache());

        resource.id = id;
        resource.full_resource_symbol = $"sample.{key}";
        ResourceCache.Current.Index(resource);
        return resource;
    }

    private class Thing(string name, ImageRef icon, int held) : Resource, IDisplayableResource, IConsumableResource
    {
        public ImageRef Icon => icon;

        public string Name => name;

        public string ShortName => name;

        public int GetCurrentAmount(Character? owner) => held;
    }

    private sealed class Member(string name, ImageRef icon, int rarity, ShardState state)
        : Thing(name, icon, state.shards), IRarityOwner, IShardedRewardArchetype
    {
        public int Rarity => rarity;

        public ShardState GetShardState() => state;
    }
}
