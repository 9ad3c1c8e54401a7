using Backend;
using Game.Framework;
using Game.Online.GameServer.Purchasing;
using Game.Store;
using Game.Tests.Idle;

namespace Game.Tests.Store;

/// <summary>The stores of the running operation, against the real backend.</summary>
public sealed class StoreServiceTests : IdleGame
{
    private readonly List<StoreUpdateEvent> _updates = [];

    public StoreServiceTests() : base(new HeadStart("glasshouse_again", "40 sunstone") { IsAutomated = true })
    {
    }

    [Fact]
    public void The_shelf_is_that_of_the_building_and_a_tutorial_can_put_up_another_store()
    {
        var stores = Open();
        Assert.Equal("store.night_market.shards.glasshouse_again", stores.GetStore(StoreService.ShardStore)!.symbol);

        stores.SetTutorialOverride(StoreService.SpecialOffersStore, "store.night_market.loot_boxes");
        Await(stores);
        Assert.Equal("store.night_market.loot_boxes", stores.GetStore(StoreService.SpecialOffersStore)!.symbol);
        stores.ClearTutorialOverride(StoreService.SpecialOffersStore);
        Await(stores);
        Assert.Equal("store.night_market.special_offer", stores.GetStore(StoreService.SpecialOffersStore)!.symbol);
    }

    [Fact]
    public void Special_offers_are_new_until_they_have_been_seen_also_after_a_restart()
    {
        var found = 0;
        var stores = Open(each => each.OnNewSpecialOffersFound += () => found++);
        Assert.Equal(1, found);

        stores.MarkSeen();
        Restart();
        stores = Open(each => each.OnNewSpecialOffersFound += () => found++);
        Assert.Equal(1, found);

        stores.ResetState();
        Await(stores);
        Assert.Equal(2, found);
        Assert.All(_updates, update => Assert.True(update.firstTime));
    }

    [Fact]
    public void A_free_parcel_is_ready_or_on_its_way()
    {
        var stores = Open();
        Assert.True(stores.IsTimerLootBoxReady());
        Assert.Equal(0, stores.TimeToNextLootBox(includeActive: true));
        Assert.Equal(long.MaxValue, stores.TimeToNextLootBox(includeActive: false));

        var store = stores.GetStore(StoreService.LootBoxStore)!;
        var isBought = false;
        ServiceManager.Resolve<PurchaseService>().Purchase(
            store, store.listings.Find(listing => listing.cooldown > 0)!, _ => isBought = true, onError: null);
        Host.RunUntil(() => isBought, step: Stride);

        Assert.False(stores.IsTimerLootBoxReady());
        Assert.InRange(stores.TimeToNextLootBox(includeActive: true), 2600, 2700);
        Play(seconds: 2701);
        Assert.True(stores.IsTimerLootBoxReady());
    }

    private StoreService Open(Action<StoreService>? listen = null)
    {
        var stores = Provide(new StoreService());
        stores.OnStoreUpdate += _updates.Add;
        listen?.Invoke(stores);
        Await(stores);
        return stores;
    }

    /// <summary>Runs until every store has been fetched.</summary>
    private void Await(StoreService stores)
    {
        var hasData = false;
        stores.EnsureData(() => hasData = true);
        Host.RunUntil(() => hasData, step: Stride);
    }
}
