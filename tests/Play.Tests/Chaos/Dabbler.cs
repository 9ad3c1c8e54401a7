using Game.Ads;
using Game.Collection;
using Game.Currency;
using Game.Framework;
using Game.Live;
using Game.Online.GameServer;
using Game.Online.GameServer.Purchasing;
using Game.Online.Platform;
using Game.Online.Platform.Payments;
using Game.Store;
using Varrow.Tools.Climb;

namespace Play.Tests.Chaos;

/// <summary>Does, at random, all that a <see cref="SensiblePlayer"/> leaves alone.</summary>
internal sealed class Dabbler(ScreenlessGame game, Ledger ledger, Random dice)
{
    public const string Calendar = "first_week";

    private const double MeanSecondsBetweenWhims = 60;

    /// <summary>In an event's last minutes a purchase may be late, and is then rightly refused.</summary>
    private const double LastSeconds = 600;

    private double _nextWhim;

    private static PlatformService Platform => ServiceManager.Resolve<PlatformService>();

    private static Game.Account.Character Me => ScreenlessGame.Character;

    private bool IsInEvent => game.Operation.Archetype!.IsEvent;

    public void TakeTurn(ActiveEventService events)
    {
        if (game.Now < _nextWhim)
            return;

        _nextWhim = game.Now + 2 * MeanSecondsBetweenWhims * dice.NextDouble();
        if (!IsInEvent)
            PickOne<Action>([Shop, Shop, DismissTrade, MakeUpALevel, Dress, RunErrand, ReadNotices, OpenCalendar])!();
        else if (events.GetState() == EventState.MainPhase && events.RunningEvent!.endTime.SecondsFromNow() > LastSeconds)
            PickOne<Action>([Shop, Trade])!();
    }

    private static int Held(string currency) => CurrencyController.Held(currency)?.quantity ?? 0;

    /// <summary>Naps are left to the sensible player, who knows when they pay.</summary>
    private static bool IsAffordable(PlayerStoreView store, PlayerListingView listing) =>
        listing.active && !store.symbol.EndsWith(StoreService.TimeSkipStore, StringComparison.Ordinal)
        && (listing.offer.price.type != Price.InGameCurrency || listing.offer.price.amount <= Held(listing.offer.price.symbol));

    private T? PickOne<T>(IEnumerable<T> choices) => choices.ToList() is [_, ..] all ? all[dice.Next(all.Count)] : default;

    private void Shop()
    {
        var wares =
            from store in Await(Platform.Payments.GetOffers()).stores
            from listing in store.listings
            where listing.symbol.Contains(".event_", StringComparison.Ordinal) == IsInEvent && IsAffordable(store, listing)
            where IsInEvent || listing.offer.price.type != Price.InGameCurrency || listing.offer.coupons > 0
                || store.symbol.EndsWith(StoreService.SpecialOffersStore, StringComparison.Ordinal)
            select (Store: store, Listing: listing);
        if (PickOne(wares) is not ({ } seller, { } ware))
            return;

        game.Ask(done => ServiceManager.Resolve<PurchaseService>().Purchase(seller, ware, _ => done(), error =>
            ServiceManager.Resolve<ErrorLogger>().DoStandardError(error.GetTitle(), error.ErrorString(), null, null, false)));
    }

    private void Trade()
    {
        if (game.Operation.trade is not { IsAvailable: true } trade)
            return;

        if (trade.state == TradeStatus.State.Empty)
            game.Ask(done => TradeController.Populate(trade.id, done, ErrorLogger.HandleError));
        if (trade.ask!.HasEnough)
            game.Ask(done => TradeController.Execute(trade.id, 0, _ => done(), ErrorLogger.HandleError));
    }

    private void DismissTrade()
    {
        if (game.Operation.trade is not { IsAvailable: true } trade)
            return;

        if (trade.state == TradeStatus.State.Empty)
            game.Ask(done => TradeController.Populate(trade.id, done, ErrorLogger.HandleError));
        game.Ask(TradeController.Dismiss(trade.id));
    }

    /// <summary>It offers the ledger's price, so the backend refuses if its own is higher.</summary>
    private void MakeUpALevel()
    {
        var operation = game.Operation.ArchetypeId;
        var members = Me.collection.FindAll(agent => agent.ContentArchetypeId == operation);
        IEnumerable<(string Path, long Id)> levels =
        [
            .. members.Where(agent => agent.NextLevelCost is not null).Select(agent => ("agent/purchase_level", agent.id)),
            .. from outfit in members.SelectMany(agent => agent.Costumes)
               where outfit.Value is not { next_level_cost: null }
               select ("agent/purchase_costume_level", outfit.Key.id),
            .. from upgrade in Me.generatorUpgrades
               where upgrade.ContentArchetypeId == operation && upgrade.NextLevelCost is not null
               select ("idle/purchase_generator_level", upgrade.id),
        ];
        var budget = Held(CurrencySymbols.Hard) / 3;
        if (PickOne(levels.Where(level => ledger.PriceOfShortfall(level.Id) <= budget)) is ({ } path, var id))
            game.Ask(NetMsg.Post($"{path}_for_hard_currency").Param("id", id).Param("price", ledger.PriceOfShortfall(id)));
    }

    private void Dress()
    {
        if (PickOne(Me.collection.Where(agent => agent.Costumes.Values.Any(costume => costume is not null))) is not { } agent)
            return;

        var costume = PickOne(agent.Costumes.Values.Append(null));
        game.Ask(NetMsg.Post("agent/equip_costume").Param("id", agent.id).Param("costume_id", costume?.id ?? 0));
    }

    private void RunErrand()
    {
        Errand[]? errands = null;
        NetMsg.Get("errands/list").OnSuccess(reply => errands = ErrandList.In(reply)).OnError(ErrorLogger.HandleError).Send();
        game.Await(() => errands is not null);
        if (PickOne(errands!.Where(errand => errand.CanBeHandedIn)) is { } done)
            game.Ask(NetMsg.Post("errands/claim").Param("errand", done.key));
    }

    private void ReadNotices()
    {
        if (PickOne(Fetch(Platform.Announcements, "").announcements) is not { } notice)
            return;

        Await(notice is { isClaimed: false, attachments: [_, ..] } ? Platform.Announcements.Claim(notice.id)
            : notice.isRead ? Platform.Announcements.MarkDeleted(notice.id)
            : Platform.Announcements.MarkRead(notice.id));
    }

    private void OpenCalendar()
    {
        if (Fetch(Platform.Calendars, Calendar) is { nextClaimSeconds: 0 } calendar && calendar.nextIndex < calendar.days.Count)
            Await(Platform.Calendars.Claim(Calendar));
    }

    private TData Fetch<TReply, TData>(PlatformSubscribable<TReply, TData> feed, string scope) where TData : class
    {
        TData? fetched = null;
        var subscription = feed.Subscribe(scope, data => fetched = data);
        game.Await(() => fetched is not null);
        subscription.Unsubscribe();
        return fetched!;
    }

    /// <summary>A failure ends in the error dialog.</summary>
    private T Await<T>(Promise<T> request)
    {
        T result = default!;
        game.Ask(done => request.Then(value => result = value).Then(_ => done()).Error(ErrorLogger.HandlePlatformError));
        return result;
    }
}
