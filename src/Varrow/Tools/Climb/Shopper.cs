using Game.Collection;
using Game.Currency;
using Game.Framework;
using Game.Online.GameServer;
using Game.Online.GameServer.Purchasing;
using Game.Online.Platform;
using Game.Online.Platform.Payments;
using Game.Online.Resources;
using Game.Store;

namespace Varrow.Tools.Climb;

/// <summary>
/// The sensible player at the market: takes what is free, trades, and spends what the game has paid. It never goes to the
/// till, never watches an ad, and catches every second floating gift.
/// </summary>
internal sealed class Shopper(ScreenlessGame game, bool catchesGifts)
{
    // The seconds that one action takes.
    private const double OpenBox = 10, Buy = 5, Trade = 8, Catch = 3;

    private const double BetweenVisits = 150, BetweenGifts = 600;

    /// <summary>Premium currency that is kept for offers.</summary>
    private const int Reserve = 3;

    /// <summary>Premium currency goes to one of these listings after the other, as far as they are on sale.</summary>
    private static readonly string[] Wishes =
        ["good_parcel", "pocketful", "short_nap", "grand_parcel", "long_nap", "good_parcel", "proper_sleep"];

    private double _nextVisit;
    private double _nextGift;
    private int _wish;

    public void TakeTurn()
    {
        if (game.Now < _nextVisit)
            return;

        _nextVisit = game.Now + BetweenVisits;
        CatchGift();
        MakeTrade();

        var wares = FetchWares();
        if (wares.Find(ware => ware.Listing is { cooldown: > 0, offer.price.IsFree: true }) is { } freeBox)
            Purchase(freeBox, OpenBox);
        foreach (var ware in wares.Where(ware => IsGoodOffer(ware) || CompletesALevel(ware)))
            Purchase(ware, Buy);
        FulfilWish(wares);
    }

    private static int Held(string currency) => CurrencyController.Held(currency)?.quantity ?? 0;

    private static IShardUpgradable? Owned(Resource? definition) =>
        ScreenlessGame.Character.collection.Find(agent => agent.id == definition?.id) as IShardUpgradable
        ?? ScreenlessGame.Character.generatorUpgrades.Find(upgrade => upgrade.id == definition?.id);

    /// <summary>The price of the next level, if that many more shards are just what it lacks.</summary>
    private static Cost? LevelWithin(Resource? definition, int shards) =>
        Owned(definition) is { NextLevelCost: { } price } item && price.quantity - item.Shards is > 0 and var lacking
        && lacking <= shards
            ? price.cost
            : null;

    private static bool CompletesALevel(Ware ware) =>
        ware.Listing.offer is { price: { step: > 0 } price, obtain: [var goods] } && price.amount <= 3 * price.step
        && LevelWithin(ResourceCache.Current.GetCached(goods.spec), goods.count)?.amount + price.amount <= Held(price.symbol);

    private bool IsGoodOffer(Ware ware) =>
        ware.Listing.offer.price is { symbol: CurrencySymbols.Hard } price && price.amount <= Held(price.symbol)
        && (ware.IsIn(StoreService.SpecialOffersStore) || game.Stage.generators.Any(generator =>
            generator.generatorSavedData.isPurchased && !generator.IsAutomated()
            && ware.Listing.IsGeneratorAutomationOffer(game.Stage.stageData.id, generator.generatorData.id)));

    private void CatchGift()
    {
        if (!catchesGifts || game.Now < _nextGift || game.Operation.floatingAd is not { respawnIn.IsComplete: true })
            return;

        _nextGift = game.Now + BetweenGifts;
        game.Ask(NetMsg.Post("idle/collect_floating_ad").Param("content_id", game.Operation.id).Param("multiplier", false));
        game.Watch(Catch);
    }

    private void MakeTrade()
    {
        if (game.Operation.trade is not { IsAvailable: true } trade)
            return;

        if (trade.state == TradeStatus.State.Empty)
            game.Ask(done => TradeController.Populate(trade.id, done, ErrorLogger.HandleError));
        if (!trade.ask!.HasEnough)
            return;

        var best = Array.FindIndex(trade.receives, goods => LevelWithin(goods.Resource, goods.amount) is not null);
        game.Ask(done => TradeController.Execute(trade.id, Math.Max(0, best), _ => done(), ErrorLogger.HandleError));
        game.Watch(Trade);
    }

    /// <summary>All that can be bought now; nothing if the stores do not answer.</summary>
    private List<Ware> FetchWares()
    {
        var stores = new List<PlayerStoreView>();
        game.Ask(done => ServiceManager.Resolve<PlatformService>().Payments.GetOffers()
            .Then(reply => stores = reply.stores).OnCompleted(done));
        return [.. from store in stores from listing in store.listings where listing.active select new Ware(store, listing)];
    }

    private void FulfilWish(List<Ware> wares)
    {
        var runsByItself = game.Stage.generators.Count(generator => !generator.IsAutomated()) <= 2;
        for (var passed = 0; passed < Wishes.Length; passed++)
        {
            var wish = (_wish + passed) % Wishes.Length;
            if (wares.Find(each => each.Listing.symbol.EndsWith('.' + Wishes[wish], StringComparison.Ordinal)) is not { } ware)
                continue;

            if (ware.Listing.offer.price.amount + Reserve <= Held(CurrencySymbols.Hard)
                && (runsByItself || !ware.IsIn(StoreService.TimeSkipStore)))
            {
                _wish = wish + 1;
                Purchase(ware, OpenBox);
            }

            return;
        }
    }

    private void Purchase(Ware ware, double seconds)
    {
        game.Ask(done => ServiceManager.Resolve<PurchaseService>().Purchase(ware.Store, ware.Listing, _ => done(), null));
        game.Watch(seconds);
    }

    private sealed record Ware(PlayerStoreView Store, PlayerListingView Listing)
    {
        public bool IsIn(string storeKey) => Store.symbol.EndsWith(storeKey, StringComparison.Ordinal);
    }
}
