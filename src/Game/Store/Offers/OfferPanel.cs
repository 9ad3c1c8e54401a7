using Engine.Drawing;
using Game.Audio;
using Game.Collection;
using Game.Online.Platform.Payments;
using Game.Online.Resources;
using Game.Rewards;
using Game.Rewards.Core.Loot;
using Game.Ui;

namespace Game.Store;

/// <summary>
/// One special or automation offer in full, with the button that buys it. It closes when the offer's time is up.
/// </summary>
public sealed class OfferPanel : UIPanel
{
    [Authored(Required = true)] public Text headerText = null!;
    [Authored(Required = true)] public Graphic clockImage = null!;
    [Authored(Required = true)] public OfferTimerDisplay timer = null!;

    /// <summary>Alternative bodies, of which the listing's "layout" chooses one.</summary>
    [Authored] public OfferLayout[] layouts = [];

    [Authored(Required = true)] public Text priceDisplay = null!;
    [Authored(Required = true)] public DiscountLabel discountTop = null!;
    [Authored(Required = true)] public DiscountLabel discountBottom = null!;
    [Authored(Required = true)] public SceneObject agentShowcase = null!;
    [Authored(Required = true)] public SceneObject basicShowcase = null!;
    [Authored(Required = true)] public WebSpine agentSpine = null!;
    [Authored(Required = true)] public Text agentLevel = null!;
    [Authored(Required = true)] public Text shardsQuantity = null!;
    [Authored(Required = true)] public UIMaterialFill shardsBar = null!;
    [Authored] public RarityMaterialDisplay? rarityDisplay;
    [Authored] public List<WebSprite> showcaseImages = [];
    [Authored(Required = true)] public Button purchaseButton = null!;
    [Authored] public SoundFX? purchaseSound;

    /// <summary>Left clear while an <see cref="OfferInterruptPanel"/> lies below, which brings its own.</summary>
    [Authored] public CanvasGroup? veil;

    private Offer? _offer;
    private Routine? _carousel;

    public static void OpenWith(Offer? offer)
    {
        if (offer is null)
        {
            ErrorLogger.ReportFault("Attempting to open OfferPanel without a valid offer.");
            return;
        }

        var uiMgr = UIMgr.Current;
        uiMgr.EnsurePanel<OfferPanel>();
        offer.listing.FetchObtains();
        ResourceCache.Current.WaitForComplete(() => uiMgr.GotoPanel<OfferPanel>(panel => panel._offer = offer));
    }

    public override void OnStandaloneRun()
    {
        var listing = SampleGoods.Listing(price: 120, (SampleGoods.Hoot, 12), (SampleGoods.Ribbon, 3), (SampleGoods.Pim, 8));
        listing.offer.titles = ["Hamper"];
        listing.offer.descriptions = ["Packed by the guild."];
        _offer = new Offer(new PlayerStoreView(), listing, generator: null);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        purchaseButton.Clicked.Add(() => new OfferPurchase(_offer!, this).Execute());
    }

    protected override void OnOpen()
    {
        var listing = _offer!.listing;
        var specialOffers = ServiceManager.Find<StoreService>()?.GetStore(StoreService.SpecialOffersStore)?.listings ?? [];
        var isSpecial = specialOffers.Exists(each => each.symbol == listing.symbol);
        headerText.Value = LanguageManager.Get(isSpecial ? "OfferHeaderSpecial" : "OfferHeaderAutomation");
        veil?.Alpha = uiMgr.IsPanelOpen<OfferInterruptPanel>() ? 0 : 1;

        if (layouts is [])
        {
            ErrorLogger.ReportFault("There are no valid layouts in OfferPanel.");
            return;
        }

        var chosen = Array.Find(layouts, layout => layout.layoutType == listing["layout"]) ?? layouts[0];
        foreach (var layout in layouts)
            layout.Owner.ActiveSelf = layout == chosen;

        chosen.Set(listing, _offer.generator);
        FillShowcase([.. listing.offer.obtain.Select(obtain => ResourceCache.Current.GetCached(obtain.spec))]);
        priceDisplay.Value = PriceText(listing);
        discountTop.Set(listing["discountTop"]);
        discountBottom.Set(listing["discountBottom"]);
        clockImage.Owner.ActiveSelf = _offer.SecondsRemaining > 0;
        timer.Set(_offer, Close);
    }

    protected override void OnClose()
    {
        // The shop's button need not announce what was seen here.
        if (_offer is { generator: null })
            ServiceManager.Find<StoreService>()?.MarkSeen();
        _offer = null;
        _carousel?.Stop();
    }

    /// <summary>
    /// The second description may wrap the price in words. It comes from the server, and so is not trusted as a format.
    /// </summary>
    private static string PriceText(PlayerListingView listing)
    {
        var price = listing.LocalizedPrice();
        var isDiscounted = !string.IsNullOrEmpty(listing["fullValue"]) && !string.IsNullOrEmpty(listing["discountPercent"]);
        return !isDiscounted && listing.offer.descriptions is [_, { Length: > 0 } wording, ..]
            ? wording.Replace("{0}", price)
            : price;
    }

    private void FillShowcase(Resource?[] goods)
    {
        var members = goods.OfType<ICollectionMemberArchetype>().ToArray();
        (agentShowcase.ActiveSelf, basicShowcase.ActiveSelf) = (members is not [], members is []);
        foreach (var (index, image) in showcaseImages.Index())
        {
            image.ImageRef = (goods.ElementAtOrDefault(index) as IDisplayableResource)?.Icon;
            image.Owner.ActiveSelf = members is [] && image.ImageRef is not null;
        }

        if (members is [])
            agentSpine.Set(null);
        else
            _carousel = StartRoutine(Carousel.Run(agentSpine, members, ShowMember));
    }

    private void ShowMember(ICollectionMemberArchetype archetype)
    {
        CollectionHelper.GetCollectionMemberFromArchetype(archetype, out var member);
        var (shards, needed) = (member?.Shards ?? 0, member?.NextLevelCost?.quantity ?? 1);
        agentSpine.Set(archetype.FullResSpine);
        rarityDisplay?.Set(archetype.Rarity);
        agentLevel.Value = LanguageManager.Get("OfferLevel", member?.Level ?? 0);
        shardsQuantity.Value = $"{shards}/{needed}";
        shardsBar.SetFill((float)shards / needed);

        // An outfit has neither a level nor shards of its own to show.
        agentLevel.Transform.Parent!.Owner.ActiveSelf = shardsBar.Owner.ActiveSelf = archetype is not CostumeArchetype;
    }

    /// <summary>A banner that shows only while it has words.</summary>
    [Authored]
    public sealed class DiscountLabel
    {
        public SceneObject root = null!;
        public Text label = null!;

        public void Set(string? text) => (root.ActiveSelf, label.Value) = (!string.IsNullOrEmpty(text), text ?? "");
    }

    private sealed class OfferPurchase(Offer offer, OfferPanel panel)
        : ListingPurchase(offer.store, offer.listing, panel.purchaseSound)
    {
        protected override Action BackFromStore => () =>
        {
            if (StoreService.Current.IsOnSale(offer.listing))
                OpenWith(offer);
        };

        protected override void Deliver(GrantableReward[] rewards)
        {
            offer.ClearData();
            ResourceCache.Current.WaitForComplete(() => RewardFlow.ShowBasic(rewards, panel.Close));
        }

        protected override void Report(Online.GameServer.Purchasing.PurchaseError error) => ConfirmationPopupPanel.BuildNotice()
            .TTitle("StorePurchaseErrorTitle").TMessage("StorePurchaseErrorMessage", PurchaseErrorHandler.Explain(error)).Open();
    }
}
