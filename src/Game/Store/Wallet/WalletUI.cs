using Engine;
using Engine.Authoring;
using Game.Currency;
using Game.Framework;
using Game.Idle;
using Game.IdleScreen;
using Game.Live;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Shell;
using Game.Tutorial;

namespace Game.Store;

/// <summary>
/// The row of balances at the top of a screen. During a live event, the place of the soft currency shows that of the event.
/// </summary>
public sealed class WalletUI : Component
{
    /// <summary>What is authored in it only holds the place.</summary>
    [Authored(Required = true)] public Transform currencyParent = null!;

    /// <summary>Symbols, in the order shown. One that the player does not hold is left out.</summary>
    [Authored] public string[] defaultCurrencies = [];

    [Authored(Required = true)] private CurrencyUI _currencyTemplate = null!;

    /// <summary>Has an <see cref="IdleCurrencyUI"/> somewhere in it.</summary>
    [Authored] private SceneObject? _idleCurrencyTemplate = null;

    private readonly Dictionary<string, CurrencyUI> _currencies = [];
    private IdleCurrencyUI? _idleCounter;
    private TickworkService? _host;
    private IShopReturn? _onBackFromStore;
    private Action? _onStoreOpened;

    /// <summary>A screen calls it whenever it opens. The balances are made the first time.</summary>
    public void ShowDefaultCurrencies(IShopReturn? onBackFromStore, Action? onStoreOpened)
    {
        (_onBackFromStore, _onStoreOpened) = (onBackFromStore, onStoreOpened);
        if (_host is not null)
            return;

        currencyParent.ClearChildren();
        foreach (var symbol in defaultCurrencies)
        {
            var widget = symbol == CurrencySymbols.Idle ? AddIdleCounter() : AddBalance(symbol);
            widget?.GetOrAdd<TutorialID>().SetFullyQualifiedId(symbol);
        }

        _host = ServiceManager.Resolve<TickworkService>();
        _host.onContentChanged += OnContentChanged;
        OnContentChanged();
    }

    public void ForceRefreshCurrencyUI()
    {
        _idleCounter?.SetDirty();
        foreach (var balance in _currencies.Values)
            balance.RefreshAmount();
    }

    /// <summary>Whether the balances lead to the shop.</summary>
    public void SetCurrenciesInteractable(bool interactable)
    {
        foreach (var balance in _currencies.Values)
            balance.IsShopOpen = interactable;
    }

    protected override void OnDestroyed() => _host?.onContentChanged -= OnContentChanged;

    private static Currency.Currency? Held(string symbol) =>
        ServiceManager.Resolve<ResourceCache>().GetCached(symbol) is { } kind
            ? RootObjectStore.Held<Currency.Currency>(kind.id)
            : null;

    private SceneObject? AddIdleCounter()
    {
        var widget = _idleCurrencyTemplate?.Instantiate(currencyParent.Owner);
        _idleCounter = widget?.GetInChildren<IdleCurrencyUI>(includeInactive: true);
        return widget;
    }

    private SceneObject? AddBalance(string symbol)
    {
        if (Held(symbol) is not { } currency)
            return null;

        var balance = _currencies[symbol] = _currencyTemplate.Instantiate(currencyParent.Owner);
        balance.Bind(currency, _onBackFromStore, _onStoreOpened);
        return balance.Owner;
    }

    private void OnContentChanged()
    {
        if (_currencies.TryGetValue(CurrencySymbols.Soft, out var balance) && Held(SoftSymbol()) is { } currency)
            balance.Bind(currency, _onBackFromStore, _onStoreOpened);
        ForceRefreshCurrencyUI();
    }

    private string SoftSymbol() =>
        _host is not { HasContent: true, ServerContent.Archetype.IsEvent: true } ? CurrencySymbols.Soft
        : ServiceManager.Resolve<ActiveEventService>().PseudoRunningEvent is not null ? CurrencySymbols.StarterEventSoft
        : CurrencySymbols.EventSoft;
}
