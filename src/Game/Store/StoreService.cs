using Game.Idle;
using Game.Online.Platform;
using Game.Online.Platform.Payments;
using Tickwork;

namespace Game.Store;

/// <summary>
/// Holds the latest view of every store. The client knows stores only by their keys; the current operation says which store
/// each key stands for, so every live event can have a catalogue of its own.
/// </summary>
public sealed partial class StoreService
{
    public const string HardCurrencyStore = "hard_currency";
    public const string SoftCurrencyStore = "soft_exchange";
    public const string LootBoxStore = "loot_boxes";
    public const string ShardStore = "shards";
    public const string TimeSkipStore = "time_skips";
    public const string AutomationOffersStore = "automation_offers";
    public const string SpecialOffersStore = "special_offer";

    private readonly TickworkService _host = TickworkService.Current;
    private readonly Dictionary<string, PlatformSubscription<PlayerStoreView>> _subscriptions = [];
    private readonly Dictionary<string, PlayerStoreView> _currentStores = [];
    private readonly Dictionary<string, string> _tutorialOverrides = [];

    /// <summary>The store symbol of each key; null until a stage has begun.</summary>
    private Dictionary<string, string>? _activeStoreSymbols;

    private Action? _onFirstDataFetch;

    public StoreService()
    {
        LoadState();
        _host.AfterInitialized(() =>
        {
            SetActiveStores();
            _host.Events.SubscribeEventListener<StageBeganEvent>(_ => SetActiveStores());
        });
    }

    public delegate void StoreUpdateHandler(StoreUpdateEvent update);

    public event StoreUpdateHandler? OnStoreUpdate;

    /// <summary>The symbols of the listings whose last purchase has not been answered yet.</summary>
    public HashSet<string> PurchasesUnderWay { get; } = [];

    public static StoreService Current => ServiceManager.Resolve<StoreService>();

    /// <summary>True once every active key has a view, and for an operation without stores.</summary>
    private bool HasData => _activeStoreSymbols?.Count <= _currentStores.Count;

    public PlayerStoreView? GetStore(string key) => _currentStores.GetValueOrDefault(key);

    public bool IsOnSale(PlayerListingView listing) =>
        _currentStores.Values.Any(store => store.listings.Exists(each => each.symbol == listing.symbol));

    /// <summary>Runs the callback as soon as every store of the operation has been fetched.</summary>
    public void EnsureData(Action callback)
    {
        if (HasData)
            callback();
        else
            _onFirstDataFetch += callback;
    }

    /// <summary>Lets a key stand for another store, except during a live event.</summary>
    public void SetTutorialOverride(string key, string store)
    {
        _tutorialOverrides[key] = store;
        SetActiveStores();
    }

    public void ClearTutorialOverride(string key)
    {
        if (_tutorialOverrides.Remove(key))
            SetActiveStores();
    }

    /// <summary>Forgets which offers the player has seen, and fetches every store as if for the first time.</summary>
    public void ResetState()
    {
        Runtime.Preferences.Delete(StoredStateKey);
        _specialOffersSeen.Clear();
        foreach (var key in _subscriptions.Keys.ToArray())
            Drop(key);

        SetActiveStores();
    }

    /// <summary>Whether a loot box on a timer can be claimed, or will be as soon as its store has been fetched again.</summary>
    public bool IsTimerLootBoxReady() =>
        GetStore(LootBoxStore)?.listings.Exists(box => box.cooldown > 0 && (box.active || box.endTime < Time.UtcNow)) ?? false;

    /// <summary>Whole seconds until the next loot box on a timer is ready; the largest number if none is coming.</summary>
    /// <param name="includeActive">One that is ready counts as 0, instead of being passed over.</param>
    public long TimeToNextLootBox(bool includeActive)
    {
        var timers = GetStore(LootBoxStore)?.listings.FindAll(box => box.cooldown > 0) ?? [];
        if (includeActive && timers.Exists(box => box.active))
            return 0;

        return timers.Where(box => !box.active)
            .Select(box => (long)(box.endTime - Time.UtcNow).TotalSeconds)
            .DefaultIfEmpty(long.MaxValue)
            .Min();
    }

    private Dictionary<string, string> ResolveSymbols(IStage stage)
    {
        var operation = _host.ServerContent.Archetype;
        var symbols = new Dictionary<string, string>(operation?.stores ?? []);
        if (symbols.TryGetValue(ShardStore, out var shards))
            symbols[ShardStore] = shards.Replace("{stage}", stage.stageData.id.Split('.').ElementAtOrDefault(1));

        if (operation is not { IsEvent: true })
        {
            foreach (var (key, symbol) in _tutorialOverrides)
                symbols[key] = symbol;
        }

        return symbols;
    }

    private void SetActiveStores()
    {
        if (_host.CurrentStage is not { } stage)
            return;

        var symbols = _activeStoreSymbols = ResolveSymbols(stage);
        foreach (var (key, subscription) in _subscriptions.ToArray())
        {
            if (symbols.GetValueOrDefault(key) != subscription.Scope)
                Drop(key);
        }

        var commerce = ServiceManager.Resolve<PlatformService>().Commerce;
        foreach (var (key, symbol) in symbols.Where(entry => !_subscriptions.ContainsKey(entry.Key)))
            _subscriptions[key] = commerce.Subscribe(symbol, view => HandleStoreUpdate(key, view));

        ReleaseWaiters();
    }

    private void Drop(string key)
    {
        _subscriptions.Remove(key, out var subscription);
        subscription?.Unsubscribe();
        _currentStores.Remove(key);
    }

    private void HandleStoreUpdate(string key, PlayerStoreView view)
    {
        var update = new StoreUpdateEvent(key, view, firstTime: !_currentStores.ContainsKey(key));
        _currentStores[key] = view;
        if (key == SpecialOffersStore)
            CheckForNewSpecialOffers(view);

        foreach (var listener in Delegate.EnumerateInvocationList(OnStoreUpdate))
            Guard.Raise(listener.Invoke, update);

        ReleaseWaiters();
    }

    private void ReleaseWaiters()
    {
        if (HasData)
            Guard.Raise(Once.Take(ref _onFirstDataFetch));
    }
}
