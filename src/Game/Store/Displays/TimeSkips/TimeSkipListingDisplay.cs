using Game.Idle;
using Game.Online.Platform.Payments;
using Game.Online.Resources;
using Game.Rewards.Core.Loot;
using Game.Ui;

namespace Game.Store;

/// <summary>A time skip, with what it would pay now.</summary>
public sealed class TimeSkipListingDisplay : AbstractListingDisplay, IResourceCallback
{
    private const int SecondsInHour = 3600;

    private static readonly Color DefaultCurrencyColor = new(208 / 255f, 1, 62 / 255f);

    [Authored(Required = true)] public Text titleText = null!;
    [Authored(Required = true)] public Text currencyGainEstimate = null!;
    [Authored(Required = true)] public Text priceText = null!;
    [Authored(Required = true)] public WebSprite timeSkipIcon = null!;
    [Authored(Required = true)] public WebSprite currencyIcon = null!;
    [Authored(Required = true)] public Button purchaseButton = null!;

    /// <summary>Where the idle currency flies from after a purchase.</summary>
    [Authored(Required = true)] public Transform currencyOrigin = null!;

    private TimeSkipPreset? _preset;

    public static double CalculateCurrencyGained(int seconds) =>
        Util.AutomatedPayoutPerSecond(TickworkService.Current.ClientContent) * seconds;

    public static Color GetCurrencyColor() =>
        TickworkService.Current.ServerContent.GetActiveTheme()?.primaryLight ?? DefaultCurrencyColor;

    /// <summary>The colour as RRGGBB.</summary>
    public static string GetCurrencyColorHex() => GetCurrencyColor().ToString()[1..7];

    public string GetCurrencyEstimateText() =>
        _preset is null ? " " : "+" + Util.ToIdleCurrencyString(CalculateCurrencyGained(_preset.seconds));

    public string GetConfirmationMessageText()
    {
        var hours = (_preset?.seconds ?? 0) / SecondsInHour;
        return LanguageManager.Get(
            hours > 1 ? "TimeSkipPurchaseConfirmationMessagePlural" : "TimeSkipPurchaseConfirmationMessageSingular",
            hours, GetCurrencyColorHex(), Unbroken(GetCurrencyEstimateText()), Unbroken(Listing?.LocalizedPrice()));

        static string? Unbroken(string? amount) => amount?.Replace(' ', '\u00A0');
    }

    public void OnResourceFetched(Resource? resource)
    {
        if (!this.IsAlive() || resource is not TimeSkipPreset preset || preset.full_resource_symbol != Listing?.FirstSpec())
            return;

        _preset = preset;
        ShowEstimate();
    }

    /// <summary>The shop flies the currency to its counter, which is all there is to show.</summary>
    public override bool TryCustomPurchaseCompleteFlow(GrantableReward[] rewards) => true;

    protected override void OnCreated() => purchaseButton.Clicked.Add(Purchase);

    protected override void Draw(PlayerListingView listing)
    {
        var (boost, queue) = (TickworkService.Current.ServerContent.boostAd, IdleControllerQueue.Current);
        boost?.OnAdvance += ShowEstimate;
        queue.OnBoostExpirationEvent += ShowEstimate;
        WhileSet.Add(() => boost?.OnAdvance -= ShowEstimate);
        WhileSet.Add(() => queue.OnBoostExpirationEvent -= ShowEstimate);

        timeSkipIcon.ImageRef = listing.DefaultImage();
        titleText.Value = listing.DefaultTitle();
        listing.PopulatePriceDisplay(currencyIcon, priceText);
        _preset = null;
        ShowEstimate();
        if (listing.FirstSpec() is { } symbol)
            ResourceCache.Current.FetchBySymbol(symbol, this);
    }

    private void ShowEstimate()
    {
        purchaseButton.Interactable = _preset is not null;
        currencyGainEstimate.Value = GetCurrencyEstimateText();
        currencyGainEstimate.Color = GetCurrencyColor();
    }
}
