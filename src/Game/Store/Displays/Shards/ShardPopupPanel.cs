using Game.Collection;
using Game.Idle;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Online.Platform.Payments;
using Game.Online.Resources;
using Game.Ui;
using Tickwork;

namespace Game.Store;

/// <summary>
/// Sells one listing of shards, and stays open for the next purchase for as long as the listing is on the shelf.
/// </summary>
public sealed class ShardPopupPanel : UIPanel
{
    [Authored(Required = true)] public Text title = null!;
    [Authored(Required = true)] public Button btnCloseBg = null!;
    [Authored(Required = true)] public Button btnPurchase = null!;
    [Authored(Required = true)] public WebSprite currencyIcon = null!;
    [Authored(Required = true)] public Text currencyAmount = null!;
    [Authored(Required = true)] public ShardCardDisplay shardCard = null!;

    /// <summary>Shown for a listing that gets dearer with each purchase.</summary>
    [Authored] public SceneObject? risingPriceNote;

    /// <summary>What the shards' owner does, and what the next level would change.</summary>
    [Authored] public UpgradeModifierDisplay? bonuses;

    private Action? _onPurchase;
    private Resource? _resource;
    private string? _listingSymbol;

    protected override Selectable FirstFocus => btnPurchase;

    public static void OpenWith(PlayerListingView listing, Resource resource, Action onPurchase) =>
        UIMgr.Current.GotoPanel<ShardPopupPanel>(popup => popup.Set(listing, resource, onPurchase));

    public void Set(PlayerListingView listing, Resource resource, Action onPurchase)
    {
        (_resource, _onPurchase) = (resource, onPurchase);
        Draw(listing, shouldTween: false);
    }

    /// <summary>Shows the shards that have just been bought, and the price of the next.</summary>
    public void UpdatePanel(PlayerListingView listing) => Draw(listing, shouldTween: true);

    public bool IsAbout(PlayerListingView? listing) => listing?.symbol == _listingSymbol;

    public override void OnStandaloneRun() =>
        Set(SampleGoods.Listing(price: 48, (SampleGoods.Hoot, 4)), SampleGoods.Hoot, onPurchase: Close);

    protected override void OnCreated()
    {
        base.OnCreated();
        btnCloseBg.Clicked.Add(Close);
        btnPurchase.Clicked.Add(() => _onPurchase?.Invoke());
    }

    // Its button buys what the card behind it sells now: that is dearer after a purchase whose reply was lost, and something
    // else after a restock.
    protected override void OnOpen() => WhileOpen.OnStoreUpdate(update =>
    {
        if (update.key != StoreService.ShardStore)
            return;

        if (update.store.listings.Find(IsAbout) is { } listing)
            listing.PopulatePriceDisplay(currencyIcon, currencyAmount);
        else
            Close();
    });

    private void Draw(PlayerListingView listing, bool shouldTween)
    {
        _listingSymbol = listing.symbol;
        title.Value = LanguageManager.Get(_resource is GeneratorArchetype ? "ShardPopupSpareParts" : "ShardPopupPanelName");
        listing.PopulatePriceDisplay(currencyIcon, currencyAmount);
        risingPriceNote?.ActiveSelf = listing.offer.price.step > 0;
        shardCard.ShowQuantityOf(listing);
        shardCard.Set(_resource!, shouldTween);
        ShowBonuses(_resource!.id);
    }

    private void ShowBonuses(long id)
    {
        IModifier? item = RootObjectStore.Held<Agent>(id);
        item ??= RootObjectStore.Held<GeneratorUpgrade>(id);
        bonuses?.Owner.ActiveSelf = item is not null;
        if (bonuses is null || item is null)
            return;

        var level = item.modifierDataIndex;
        bonuses.SetAgent(item, hasNextLevel: item is IShardUpgradable { NextLevelCost: not null });

        // A machine is no faster at first. Its speed is shown from the level before the one that raises it.
        foreach (var (view, line) in bonuses.bonusLines.Zip(item.modifierDataCollection.modifierDatas))
        {
            if (line.GetAmount(level) == 1 && line.GetAmount(level + 1) == 1)
                view.Hide();
        }
    }
}
