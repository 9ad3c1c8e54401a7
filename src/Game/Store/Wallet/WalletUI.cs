using Game.Currency;
using Game.Idle;
using Game.IdleScreen;
using Game.Live;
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

    /// <summary>Whether the balances are registered under their symbols. Only one wallet can have those ids.</summary>
    [Authored] private bool _hasTutorialIds = false;

    private readonly Dictionary<string, SceneObject> _widgets = [];
    private readonly Dictionary<string, CurrencyUI> _currencies = [];
    private IdleCurrencyUI? _idleCounter;
    private TickworkService? _host;
    private IShopReturn? _onBackFromStore;
    private Action? _onStoreOpened;
    private bool _isShopOpen = true;

    /// <summary>A screen calls it whenever it opens. A balance is made the first time that the player holds it.</summary>
    public void ShowDefaultCurrencies(IShopReturn? onBackFromStore, Action? onStoreOpened)
    {
        (_onBackFromStore, _onStoreOpened) = (onBackFromStore, onStoreOpened);
        if (_host is null)
        {
            currencyParent.ClearChildren();
            _host = TickworkService.Current;
            WhileAlive.OnContentChanged(OnContentChanged);
        }

        var place = 0;
        foreach (var symbol in defaultCurrencies)
        {
            if ((_widgets.GetValueOrDefault(symbol) ?? AddWidget(symbol)) is { } widget)
                widget.SiblingIndex = place++;
        }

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
        _isShopOpen = interactable;
        foreach (var balance in _currencies.Values)
            balance.IsShopOpen = interactable;
    }

    private SceneObject? AddWidget(string symbol)
    {
        if ((symbol == CurrencySymbols.Idle ? AddIdleCounter() : AddBalance(symbol)) is not { } widget)
            return null;

        if (_hasTutorialIds)
            widget.GetOrAdd<TutorialID>().SetFullyQualifiedId(symbol);
        return _widgets[symbol] = widget;
    }

    private SceneObject? AddIdleCounter()
    {
        var widget = _idleCurrencyTemplate?.Instantiate(currencyParent.Owner);
        _idleCounter = widget?.GetInChildren<IdleCurrencyUI>(includeInactive: true);
        return widget;
    }

    private SceneObject? AddBalance(string symbol)
    {
        if (CurrencyController.Held(symbol) is not { } currency)
            return null;

        var balance = _currencies[symbol] = _currencyTemplate.Instantiate(currencyParent.Owner);
        balance.IsShopOpen = _isShopOpen;
        balance.Bind(currency, _onBackFromStore, _onStoreOpened);
        return balance.Owner;
    }

    private void OnContentChanged()
    {
        var soft = CurrencyController.Held(SoftSymbol());
        if (_currencies.TryGetValue(CurrencySymbols.Soft, out var balance) && soft is not null)
            balance.Bind(soft, _onBackFromStore, _onStoreOpened);
        ForceRefreshCurrencyUI();
    }

    private string SoftSymbol() =>
        _host is not { IsInEvent: true } ? CurrencySymbols.Soft
        : ActiveEventService.Current.PseudoRunningEvent is not null ? CurrencySymbols.StarterEventSoft
        : CurrencySymbols.EventSoft;
}
