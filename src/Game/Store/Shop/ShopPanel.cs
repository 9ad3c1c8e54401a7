using System.Collections;
using Engine.Layout;
using Engine.Tweening;
using Game.Audio;
using Game.Idle;
using Game.IdleScreen;
using Game.Online.Platform.Payments;
using Game.Shell;
using Game.Tutorial;
using Game.Ui;

namespace Game.Store;

/// <summary>The shop: one section for each store that has listings, which follows that store while the shop is open.</summary>
public sealed partial class ShopPanel : UIPanel
{
    /// <summary>The shop opens at the right shelf and does not scroll there, since shelves that rush past would flash.</summary>
    private const float ScrollSeconds = 0;

    private const float LongestWaitForData = 10;

    /// <summary>The number of sections below which the shelves look bare.</summary>
    private const int WellStocked = 4;

    /// <summary>How much of a row must show for it to be worth scrolling to.</summary>
    private const float LeastOfARow = 200;

    [Authored(Required = true)] public StoreDisplayData[] stores = [];
    [Authored] public TapJoyOfferWallBoxListingDisplay? tapjoyOfferwallStore;
    [Authored(Required = true)] public ScrollView storeScroller = null!;
    [Authored] public WalletUI? wallet;
    [Authored(Required = true)] public LocalCurrencyCollectAnimation currencyCollectAnimation = null!;
    [Authored] public SoundFX? bgMusic;
    [Authored] public SoundFX? purchaseSound;

    /// <summary>Fills a place on the shelves while most sections are still to come.</summary>
    [Authored] public SceneObject? stillUnpacking;

    /// <summary>Shelves with nothing for sale. They fill what the sections leave of the last row and of a tall window.</summary>
    [Authored] public SceneObject[] spareShelves = [];

    /// <summary>Says why there is so little, and where to find more.</summary>
    [Authored] public Text? stillUnpackingNote;

    private readonly HudRevealLevels _revealLevels = new();
    private Action? _backAction;
    private (string Store, string? Listing)? _nextFocus;
    private float _furnishedHeight;

    /// <param name="backAction">Runs when the player leaves by the close button.</param>
    /// <param name="focusOnStore">The key of the section to scroll to.</param>
    public static void OpenWith(Action? backAction, Action? onOpened, string? focusOnStore)
    {
        var uiMgr = UIMgr.Current;
        uiMgr.IsUILocked = true;
        StoreService.Current.RefreshOffersIfStale();
        uiMgr.EnsurePanel<ShopPanel>(shop => shop.WhenStoresHaveCome(() =>
        {
            uiMgr.IsUILocked = false;
            shop._backAction = backAction;
            shop.Open();
            shop.ChooseFocus(focusOnStore);
            onOpened?.Invoke();
        })).Else(() => uiMgr.IsUILocked = false);
    }

    /// <summary>Has the next opening scroll to this section and listing, whatever its caller asks for.</summary>
    public static void ForceNextFocus(string storeKey, string? listingSymbol) =>
        UIMgr.Current.LoadPanel<ShopPanel>(shop => shop._nextFocus = (storeKey, listingSymbol));

    /// <summary>
    /// Scrolls a section, or one of its listings, to the top. A section that is not on the shelves is left alone.
    /// </summary>
    public void FocusOnStore(string storeKey, string? listingSymbol)
    {
        var content = storeScroller.Content;
        if (DisplayOf(storeKey) is not { IsRunning: true } display || display.Transform.Parent != content)
            return;

        var target = (listingSymbol is null ? null : display.FindListingTransform(listingSymbol)) ?? display.Transform;
        var top = content.ToLocal(target.WorldPosition).Y + target.Size.Y * (1 - target.Pivot.Y);
        ScrollTo(Math.Clamp(-top, 0, Math.Max(0, content.Size.Y - storeScroller.Viewport.Size.Y)), ScrollSeconds);
    }

    public void FocusAtTop(float duration) => ScrollTo(0, duration);

    public void OnPurchase(IListingDisplay listingDisplay) => new PurchaseFlow(listingDisplay, this).Execute();

    protected override void OnCreated()
    {
        base.OnCreated();
        if (TutorialMaskPanel.IfLoaded is not { } mask)
            return;

        mask.TutorialStarted += OnTutorialStarted;
        WhileAlive.Add(() => mask.TutorialStarted -= OnTutorialStarted);
    }

    protected override void OnOpen()
    {
        bgMusic?.PlayOnce();
        if (ServiceManager.Find<StoreService>() is not { } service)
            return;

        wallet?.ShowDefaultCurrencies(onBackFromStore: null, onStoreOpened: null);
        var operation = TickworkService.Current.ServerContent;
        var isEvent = operation.Archetype is { IsEvent: true };
        stillUnpackingNote?.Value = LanguageManager.Get(isEvent ? "ShopInEvent" : "ShopUnpacking");
        tapjoyOfferwallStore?.SetLevelAllowedAndEnable(
            isEvent || operation.currentStageIndex >= _revealLevels.tapjoy);

        foreach (var section in stores)
            UpdateStoreDisplay(service.GetStore(section.storeKey), section.storeDisplay);

        service.MarkSeen();
        WhileOpen.OnStoreUpdate(update =>
        {
            UpdateStoreDisplay(update.store, DisplayOf(update.key));
            service.MarkSeen();
        });
    }

    protected override void OnCloseClicked() => CloseWith(_backAction);

    protected override void OnClose()
    {
        bgMusic?.Stop();

        // Its button buys through a card of the shop, whose prices nobody keeps up to date any longer.
        uiMgr.ClosePanel<ShardPopupPanel>();
    }

    protected override void OnFrame()
    {
        if (IsOpen && storeScroller.Viewport.Size.Y != _furnishedHeight)
            FurnishSpareShelves();
    }

    /// <summary>
    /// Takes the mask away again if it leaves only the Home tab to tap: the shop covers that, and the player would be stuck.
    /// </summary>
    private void OnTutorialStarted(string? targetId)
    {
        if (IsOpen && targetId == "MainHUDPanel:HQButton")
            uiMgr.ClosePanel<TutorialMaskPanel>();
    }

    /// <summary>
    /// A store that does not come must not keep the interface locked, so after a while the shop opens without it.
    /// </summary>
    private void WhenStoresHaveCome(Action open)
    {
        var waiting = open;
        StoreService.Current.EnsureData(Open);
        if (waiting is not null)
            StartRoutine(GiveUp());

        void Open() => Once.Take(ref waiting)?.Invoke();

        IEnumerator GiveUp()
        {
            yield return Wait.RealSeconds(LongestWaitForData);
            Open();
        }
    }

    private void ChooseFocus(string? askedFor)
    {
        var (store, listing) = _nextFocus ?? (askedFor!, null);
        _nextFocus = null;
        if (store is null)
            FocusAtTop(ScrollSeconds);
        else
            StartRoutine(FocusOnceLaidOut());

        IEnumerator FocusOnceLaidOut()
        {
            yield return null;
            yield return null;
            FocusOnStore(store, listing);
        }
    }

    private void ScrollTo(float offset, float seconds)
    {
        storeScroller.Halt();
        storeScroller.Content.MoveYTo(offset, seconds);
    }

    private AbstractStoreDisplay? DisplayOf(string key) => Array.Find(stores, section => section.storeKey == key)?.storeDisplay;

    private void UpdateStoreDisplay(PlayerStoreView? store, AbstractStoreDisplay? display)
    {
        display?.Owner.ActiveSelf = store is { listings.Count: > 0 };
        if (store is { listings.Count: > 0 })
            display?.Set(store, OnPurchase);

        var shelves = storeScroller.Content.Owner.Children;
        stillUnpacking?.ActiveSelf =
            shelves.Count(child => child.ActiveSelf && child.Get<AbstractStoreDisplay>() is not null) < WellStocked;
        FurnishSpareShelves();
    }

    private void FurnishSpareShelves()
    {
        if (storeScroller.Content.Owner.Get<GridGroup>() is not { } grid)
            return;

        _furnishedHeight = storeScroller.Viewport.Size.Y;
        var sections = storeScroller.Content.Owner.Children.Count(child =>
            child.ActiveSelf && child.Get<LayoutElement>() is not { Ignore: true } && !spareShelves.Contains(child));
        var rows = Math.Max(
            (int)Math.Ceiling((float)sections / grid.Columns),
            (int)Math.Ceiling((_furnishedHeight - LeastOfARow) / grid.CellSize.Y));
        foreach (var (index, shelf) in spareShelves.Index())
            shelf.ActiveSelf = index < rows * grid.Columns - sections;
    }

    /// <summary>One section: the key of its store, and what draws it.</summary>
    [Authored]
    public sealed class StoreDisplayData
    {
        public string storeKey = "";
        public AbstractStoreDisplay? storeDisplay;
    }
}
