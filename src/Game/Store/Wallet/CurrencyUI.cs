using Engine.Animation;
using Engine.Tweening;
using Game.Ui;

namespace Game.Store;

/// <summary>One balance of a wallet. It counts to each new amount, and leads to where the shop sells its currency.</summary>
public sealed class CurrencyUI : Component
{
    private const float CountSeconds = 3;

    [Authored(Required = true)] public Text amount = null!;
    [Authored(Required = true)] public WebSprite icon = null!;
    [Authored] public Button? purchaseButton;
    [Authored] public SceneObject? purchaseIndicator;

    /// <summary>Plays when the balance grows, and shows the <see cref="_gainText"/> meanwhile.</summary>
    [Authored] private ClipPlayer? _gain = null;

    /// <summary>Says by how much it has grown.</summary>
    [Authored] private Text? _gainText = null;

    private Currency.Currency? _currency;
    private IShopReturn? _onBackFromStore;
    private Action? _onStoreOpened;
    private ValueTween<double>? _count;
    private int _shown;
    private int _gained;

    /// <summary>Off while the player has not been introduced to the shop.</summary>
    public bool IsShopOpen
    {
        get;
        set
        {
            field = value;
            ShowPurchase();
        }
    } = true;

    public void Bind(Currency.Currency currency, IShopReturn? onBackFromStore, Action? onStoreOpened)
    {
        (_onBackFromStore, _onStoreOpened) = (onBackFromStore, onStoreOpened);
        if (currency == _currency)
            return;

        _currency = currency;
        icon.ImageRef = currency.Archetype?.Icon;
        ShowPurchase();
        Follow(currency);
    }

    /// <summary>A count that is under way goes on, towards the present balance.</summary>
    public void RefreshAmount()
    {
        if (_currency is null)
            return;
        if (_count is { IsPlaying: true })
            _count.End = _currency.quantity;
        else
            Show(_currency.quantity);
    }

    protected override void OnCreated() => purchaseButton?.Clicked.Add(OpenShop);

    protected override void OnEnabled()
    {
        if (_currency is not null && WhileEnabled.IsEmpty)
            Follow(_currency);
    }

    private void Follow(Currency.Currency currency)
    {
        _count?.Stop();
        _gain?.Stop();
        _gain?.Rewind();
        Show(currency.quantity);
        WhileEnabled.Clear();
        WhileEnabled.BindWithoutUpdate(currency, OnBalanceUpdated);
    }

    private void OnBalanceUpdated()
    {
        var balance = _currency!.quantity;
        var expected = _count is { IsPlaying: true } ? _count.End : _shown;
        if (balance == expected)
            return;

        _count ??= Tween.To<double>(() => _shown, now => Show((int)now), balance, CountSeconds).For(this);
        _count.Retarget(balance, CountSeconds);
        if (balance > expected)
            ShowGain((int)(balance - expected));
    }

    /// <summary>Adds up what comes in quick succession.</summary>
    private void ShowGain(int amount)
    {
        _gained = _gain is { IsPlaying: true } ? _gained + amount : amount;
        _gainText?.Value = $"+{_gained}";
        _gain?.Play();
    }

    private void Show(int value)
    {
        Span<char> figures = stackalloc char[11];
        value.TryFormat(figures, out var length);
        amount.Set(figures[..length]);
        _shown = value;
    }

    private void ShowPurchase()
    {
        var isSold = IsShopOpen && !string.IsNullOrEmpty(_currency?.Archetype?.store);
        purchaseIndicator?.ActiveSelf = isSold;
        purchaseButton?.Interactable = isSold;
    }

    private void OpenShop() =>
        ShopPanel.OpenWith(_onBackFromStore?.GetReturnFromShopAction(), _onStoreOpened, _currency?.Archetype?.store);
}
