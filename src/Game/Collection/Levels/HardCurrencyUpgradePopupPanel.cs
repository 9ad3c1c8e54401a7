using Game.Currency;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;
using Game.Store;
using Game.Ui;

namespace Game.Collection;

/// <summary>
/// Offers a level for hard currency when shards, materials or currency are short. The server names the price; a player who
/// cannot pay that either is led to the shop.
/// </summary>
public sealed partial class HardCurrencyUpgradePopupPanel : UIPanel
{
    [Authored(Required = true)] public Text titleTxt = null!, confirmBtnTxt = null!;
    [Authored(Required = true)] public Text currentLevelTxt = null!, nextLevelTxt = null!;
    [Authored(Required = true)] public Button confirmBtn = null!, cancelBtn = null!;
    [Authored(Required = true)] public SceneObject confirmBtnIcon = null!;
    [Authored(Required = true)] public WebSprite upgradableIcon = null!;
    [Authored(Required = true)] public CostumeListItem agentCostumeListItem = null!;
    [Authored] public CurrencySet[] currencySets = [];

    /// <summary>Names the price while the button cannot, because it leads to the shop.</summary>
    [Authored] public SceneObject? priceRoot;

    /// <inheritdoc cref="priceRoot"/>
    [Authored] public Text? priceTxt;

    /// <summary>Says where the missing things can be had without paying.</summary>
    [Authored] public Text? hintTxt;

    private HardCurrencyUpgradeParam? _param;
    private BUY_STATE _buyState;
    private int _cost;

    public enum BUY_STATE { Confirm, Shop }

    protected override Selectable FirstFocus => cancelBtn;

    public static void OpenWith(HardCurrencyUpgradeParam param) =>
        UIMgr.Current.EnsurePanel<HardCurrencyUpgradePopupPanel>(popup =>
        {
            if (popup.IsOpen)
            {
                param.onCancel?.Invoke();
                return;
            }

            popup.Open();
            popup.Set(param);
        });

    /// <summary>Asks the server what is missing for the next level, and what that costs in hard currency.</summary>
    public static void GetPurchase(long id, UPGRADE_TYPE upgradeType, CallbackDelegate onSuccess, CallbackDelegate onFail)
    {
        if (TickworkService.Current.HasContent)
            NetMsg.Get(KindOf(upgradeType).PricePath).Param("id", id).OnSuccess(onSuccess).OnError(onFail).Send();
    }

    public static void OnFailHandleError(Response response) => ErrorLogger.HandleError(response);

    /// <returns>-1 while the currency's definition has not been fetched.</returns>
    public static int GetPlayerHardCurrencyAmount() =>
        (ResourceCache.Current.GetCached(CurrencySymbols.Hard) as CurrencyArchetype)?.GetCurrentAmount(null) ?? -1;

    public override void OnStandaloneRun() => OpenWith(new HardCurrencyUpgradeParam
    {
        upgradeType = UPGRADE_TYPE.Generator,
        archetypeId = SampleMembers.Upgrade.Id,
        upgradableIcon = SampleMembers.Upgrade.Archetype?.Icon,
        currentLevelTxt = 1,
        nextLevelTxt = 2,
        currencySets = [new(ShardIcons.Generator, 5)],
    });

    protected override void OnCreated()
    {
        base.OnCreated();
        confirmBtn.Clicked.Add(OnConfirmClick);
        cancelBtn.Clicked.Add(Close);
    }

    protected override void OnOpen() => Runtime.Pointer.NoteQuestion();

    protected override void OnClose() => Once.Take(ref _param)?.onCancel?.Invoke();

    private static (string Title, string PricePath, string PurchasePath) KindOf(UPGRADE_TYPE type) => type switch
    {
        UPGRADE_TYPE.Agent => ("HardCurrencyUpgradeAgentTitle",
            "agent/hard_currencies_to_purchase_agent_level", "agent/purchase_level_for_hard_currency"),
        UPGRADE_TYPE.Costume => ("HardCurrencyUpgradeCostumeTitle",
            "agent/hard_currencies_to_purchase_costume_level", "agent/purchase_costume_level_for_hard_currency"),
        UPGRADE_TYPE.Collector => ("HardCurrencyUpgradeCollectorTitle",
            "agent/hard_currencies_to_purchase_collector_level", "agent/purchase_collector_level_for_hard_currency"),
        UPGRADE_TYPE.Generator => ("HardCurrencyUpgradeGeneratorTitle",
            "idle/hard_currencies_to_purchase_generator_level", "idle/purchase_generator_level_for_hard_currency"),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "Only something that has levels can be bought."),
    };

    private void Set(HardCurrencyUpgradeParam param)
    {
        _param = param;
        var titleKey = KindOf(param.upgradeType).Title;
        titleTxt.Value = LanguageManager.Get(titleKey);

        // The generators of an event get no shards from milestones, loot boxes or trades.
        var isOfEvent = param.upgradeType == UPGRADE_TYPE.Generator && TickworkService.Current.IsInEvent;
        hintTxt?.Value = LanguageManager.Get(isOfEvent ? "HardCurrencyUpgradeGeneratorTitleHintInEvent" : titleKey + "Hint");

        currentLevelTxt.Value = LanguageManager.Get("HardCurrencyUpgradeGeneratorLevel", param.currentLevelTxt);
        nextLevelTxt.Value = LanguageManager.Get("HardCurrencyUpgradeGeneratorLevel", param.nextLevelTxt);
        ShowSubject(param);
        foreach (var (index, slot) in currencySets.Index())
            slot.Set(param.currencySets.ElementAtOrDefault(index));

        priceRoot?.ActiveSelf = false;
        ShowButton(LanguageManager.Get("HardCurrencyUpgradeLoading"), isUsable: false, isPrice: false);
        GetPurchase(param.archetypeId, param.upgradeType, IfStillAsked(OnCostReceived), IfStillAsked(OnCostFailed));

        // An answer may come after the popup has closed, or has been opened for something else.
        CallbackDelegate IfStillAsked(CallbackDelegate handle) => response =>
        {
            if (_param == param)
                handle(response);
        };
    }

    private void ShowSubject(HardCurrencyUpgradeParam param)
    {
        var isGenerator = param.upgradeType == UPGRADE_TYPE.Generator;
        upgradableIcon.ImageRef = param.upgradableIcon;
        upgradableIcon.Owner.ActiveSelf = isGenerator;
        agentCostumeListItem.Owner.ActiveSelf = !isGenerator;
        if (param is { agent: { } wearer, costume: { } costume })
            agentCostumeListItem.Set(wearer, costume);
        else if (param.costumeArchetype is { } archetype)
            agentCostumeListItem.Set(param.agent, archetype);
        else if ((param.agent ?? (ICollectionMember?)param.collector) is { } member)
            agentCostumeListItem.Set(member);
        agentCostumeListItem.levelObj.ActiveSelf = false;
    }

    private void ShowButton(string words, bool isUsable, bool isPrice)
    {
        confirmBtnTxt.Value = words;
        confirmBtn.Interactable = isUsable;
        confirmBtnIcon.ActiveSelf = isPrice;
    }

    private void OnCostReceived(Response response)
    {
        if (GetCostResponse.Read(response) is not { } answer)
            return;

        _cost = answer.hard_currency_cost?.amount ?? 0;
        var canPay = GetPlayerHardCurrencyAmount() >= _cost;
        _buyState = canPay ? BUY_STATE.Confirm : BUY_STATE.Shop;
        priceRoot?.ActiveSelf = !canPay;
        priceTxt?.Value = $"{_cost}";
        ShowButton(canPay ? $"{_cost}" : LanguageManager.Get(WayToMore()), isUsable: true, isPrice: canPay);
    }

    /// <summary>Names the way to more sunstones: an event's shop sells none, but pays some for errands.</summary>
    private static string WayToMore() =>
        CurrencyController.IsOnSale(ResourceCache.Current.GetCached(CurrencySymbols.Hard) as CurrencyArchetype)
            ? "HardCurrencyUpgradeShop"
            : "HardCurrencyUpgradeErrands";

    private void OnCostFailed(Response response)
    {
        ErrorLogger.HandleError(response);
        Close();
    }

    private void OnConfirmClick()
    {
        if (Once.Take(ref _param) is not { } param)
            return;

        Close();
        if (_buyState == BUY_STATE.Shop)
        {
            ShopPanel.OpenWith(param.onBackFromStore, param.onStoreOpened, param.currencyStoreArchetype);
        }
        else
        {
            // The server refuses to charge more than the price that was shown.
            NetMsg.Post(KindOf(param.upgradeType).PurchasePath)
                .Param("id", param.archetypeId)
                .Param("price", _cost)
                .SendLocked(() => param.onPurchaseSuccess?.Invoke());
        }

        param.onConfirm?.Invoke();
    }
}
