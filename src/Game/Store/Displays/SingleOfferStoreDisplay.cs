using Engine.Drawing;
using Game.Collection;
using Game.Live;
using Game.Online.Platform.Payments;
using Game.Online.Resources;
using Game.Rewards.Core.Loot;
using Game.Serialization;
using Game.Ui;

namespace Game.Store;

/// <summary>A section that shows the first active listing of its store alone, with the characters that it features.</summary>
public sealed class SingleOfferStoreDisplay : AbstractStoreDisplay, IListingDisplay
{
    [Authored(Required = true)] public SceneObject timerRoot = null!;
    [Authored(Required = true)] public Text timeRemaining = null!;
    [Authored(Required = true)] public Text cost = null!;
    [Authored(Required = true)] public WebSprite currencyIcon = null!;
    [Authored(Required = true)] public WebSprite background = null!;
    [Authored(Required = true)] public WebSprite foreground = null!;
    [Authored(Required = true)] public Button purchaseButton = null!;
    [Authored(Required = true)] public ObtainDisplay[] itemDisplays = [];
    [Authored(Required = true)] public CanvasGroup canvasGroup = null!;
    [Authored] public WebSpine? featuredAgentSpine;

    private Action<IListingDisplay>? _onPurchase;
    private Routine? _carousel;

    public PlayerStoreView? Store { get; private set; }

    public PlayerListingView? Listing { get; private set; }

    public override void Set(PlayerStoreView store, Action<IListingDisplay> onPurchase)
    {
        if (store.listings is [])
            return;

        WhileEnabled.Clear();
        (Store, Listing) = (store, store.listings.Find(listing => listing.active));
        _onPurchase = onPurchase;
        canvasGroup.SetVisible(Listing is not null);
        if (Listing is not { } shown)
        {
            Feature([]);
            return;
        }

        title?.Value = shown.DefaultTitle();
        timerRoot.ActiveSelf = shown.secondsRemain > 0;
        if (shown.secondsRemain > 0)
        {
            WhileEnabled.EverySecond(ShowTimeLeft);
            ShowTimeLeft();
        }

        shown.FetchObtains();
        Populate(shown);
        if (shown.offer.obtain.Exists(obtain => ResourceCache.Current.GetCached(obtain.spec) is null))
            ResourceCache.Current.WaitForComplete(() => Populate(shown));
    }

    public bool TryCustomPurchaseCompleteFlow(GrantableReward[] rewards) => false;

    protected override void OnCreated() => purchaseButton.Clicked.Add(() =>
    {
        if (Listing is not null)
            _onPurchase?.Invoke(this);
    });

    protected override void OnDisabled()
    {
        (Store, Listing) = (null, null);
        Feature([]);
    }

    private void ShowTimeLeft()
    {
        var seconds = Listing!.endTime.SecondsFromNow();
        timerRoot.ActiveSelf = seconds > 0;
        timeRemaining.Value = Timestamp.FormatSecondsFromNow((int)seconds);
        if (seconds <= 0)
            WhileEnabled.Clear();
    }

    private void Populate(PlayerListingView listing)
    {
        if (listing != Listing)
            return;

        var (obtains, images) = (listing.offer.obtain, listing.offer.images.FirstOrDefault());
        ObtainDisplay.SetAll(itemDisplays, obtains);
        Feature([.. obtains.Take(itemDisplays.Length)
            .Select(obtain => ResourceCache.Current.GetCached(obtain.spec)).OfType<IAgentVisuals>()]);
        background.ImageRef = images?.large.ToImageRef();
        foreground.ImageRef = images?.medium.ToImageRef();
        listing.PopulatePriceDisplay(currencyIcon, cost);
    }

    private void Feature(IAgentVisuals[] characters)
    {
        _carousel?.Stop();
        if (featuredAgentSpine is not { } spine)
            return;

        if (characters is [])
            spine.Set(null);
        else
            _carousel = StartRoutine(Carousel.Run(spine, characters, who => spine.Set(who.FullResSpine ?? who.LowResSpine)));
    }
}
