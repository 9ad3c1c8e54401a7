using Game.Idle;
using Game.Online.Resources;
using Game.Rewards;
using Game.Store;
using Game.Ui;
using static Game.Collection.HardCurrencyUpgradePopupPanel;

namespace Game.Collection;

/// <summary>
/// The button that buys the next level of an agent, a collector or a generator upgrade. If shards or currency are short, a
/// tap offers the level for hard currency instead.
/// </summary>
public sealed class ShardUpgradeButton : Component
{
    /// <summary>The state prefix of a button whose price cannot be paid.</summary>
    public const string NeedsRequirements = "needs_requirements";

    [Authored(Required = true)] public WebSprite purchaseCurrency = null!;
    [Authored(Required = true)] public Text purchaseAmount = null!;
    [Authored(Required = true)] public VexorButton button = null!;

    /// <summary>Says what is missing, and where it comes from.</summary>
    [Authored] public Text? lackText;

    /// <summary>What a tap does when the player can pay.</summary>
    public Action? onClick;

    /// <summary>The wrapper, if any, that keeps the button disabled while there is no level to buy.</summary>
    public MaxedShardUpgradeButton? maxButton;

    private IShardUpgradable? _upgradable;
    private IShopReturn? _onBackFromShop;

    private int MissingCurrency => _upgradable?.NextLevelCost?.cost?.Missing ?? 0;

    /// <summary>True for a member of an event, whose levels last only as long as that does.</summary>
    private bool BelongsToEvent => _upgradable is ICollectionMember member
        && ResourceCache.Current.GetCached(member.ContentArchetypeId) is ContentArchetype { IsEvent: true };

    private bool CanPay => _upgradable?.MissingShards() == 0 && MissingCurrency == 0;

    /// <summary>Hides the button if there is no next level. The owner calls it again whenever the shards change.</summary>
    public void Set(IShardUpgradable? upgradable, IShopReturn? onBackFromShop)
    {
        CleanUp();
        _onBackFromShop = onBackFromShop;
        Owner.ActiveSelf = upgradable?.NextLevelCost is not null;
        if (upgradable?.NextLevelCost is not { } price)
            return;

        _upgradable = upgradable;
        var name = upgradable is ICollectionMember member ? member.GetArchetype()?.ShortName ?? "" : "";
        Owner.Get<UIPurchaseButton>()?.labelTxt.Value =
            upgradable is Collector ? LanguageManager.Get("UpgradeCollector") : LanguageManager.Get("UpgradeAgent", name);
        purchaseCurrency.ImageRef = price.cost?.Archetype?.Icon;
        purchaseAmount.Value = $"{price.cost?.amount}";
        WhileAlive.BindWithoutUpdate(price.cost?.Currency, UpdateInteractable);
        UpdateInteractable();
    }

    public void CleanUp()
    {
        WhileAlive.Clear();
        _upgradable = null;
    }

    /// <summary>Ends the click. Until then a second one does nothing.</summary>
    public void OnClickFinished()
    {
        // The popup that the click has opened may outlive the screen.
        if (button.IsAlive())
            button.Interactable = maxButton is not { atMax: true };
    }

    protected override void OnCreated() => button.Clicked.Add(OnClick);

    private static void CelebratePurchase(IShardUpgradable upgradable)
    {
        var uiMgr = UIMgr.Current;
        if (upgradable is GeneratorUpgrade upgrade)
        {
            uiMgr.HighestPanelOfType<GeneratorUpgradesPanel>()?.OnUpgradeSuccess(upgrade);
        }
        else if (uiMgr.HighestPanelOfType<AgentDetailsPanel>() is { } details && details.Member == upgradable)
        {
            details.levelUpTransition.Play(details.Member);
            details.levelUpTransition.LevelUpSucceeded();
        }
    }

    private void UpdateInteractable()
    {
        button.SetStatePrefix(CanPay ? null : NeedsRequirements);
        lackText?.Value = (_upgradable?.MissingShards(), MissingCurrency) switch
        {
            ( > 0 and var shards, _) when _upgradable is Collector => LanguageManager.Get("LevelLacksShardsOfCurio", shards),
            ( > 0 and var shards, _) =>
                LanguageManager.Get(BelongsToEvent ? "LevelLacksShardsInEvent" : "LevelLacksShards", shards),
            (_, > 0 and var amount) =>
                LanguageManager.Get("LevelLacksCurrency", amount, _upgradable!.NextLevelCost!.cost!.Archetype?.Name ?? ""),
            _ => LanguageManager.Get(BelongsToEvent ? "LevelLacksNothingInEvent" : "LevelLacksNothing"),
        };
    }

    private void OnClick()
    {
        if (_upgradable is null)
            return;

        Log.Warning("ShardUpgradeButton OnClick", this);
        button.Interactable = false;
        if (!CanPay)
        {
            OpenHardCurrencyUpgradePopupPanel(_upgradable);
            return;
        }

        onClick?.Invoke();
        OnClickFinished();
    }

    private void OpenHardCurrencyUpgradePopupPanel(IShardUpgradable upgradable)
    {
        var upgrade = upgradable as GeneratorUpgrade;
        var shardIcon = upgrade is null ? ShardIcons.Agent : ShardIcons.Generator;
        CurrencySetParam[] missing =
            [new(upgradable.NextLevelCost?.cost?.Archetype?.Icon, MissingCurrency), new(shardIcon, upgradable.MissingShards())];
        var returnFromShop = _onBackFromShop?.GetReturnFromShopAction();
        HardCurrencyUpgradePopupPanel.OpenWith(new HardCurrencyUpgradeParam
        {
            upgradeType = upgradable switch
            {
                GeneratorUpgrade => UPGRADE_TYPE.Generator,
                Collector => UPGRADE_TYPE.Collector,
                Agent => UPGRADE_TYPE.Agent,
                _ => UPGRADE_TYPE.None,
            },
            archetypeId = upgrade?.Id ?? (upgradable as ICollectionMember)?.Id ?? 0,
            upgradableIcon = upgrade?.Archetype?.Icon,
            agent = upgradable as Agent,
            collector = upgradable as Collector,
            currencySets = [.. missing.Where(item => item.total > 0)],
            currentLevelTxt = upgradable.Level,
            nextLevelTxt = upgradable.Level + 1,
            onCancel = OnClickFinished,
            onConfirm = OnClickFinished,
            onBackFromStore = () =>
            {
                returnFromShop?.Invoke();
                OnClickFinished();
            },
            onPurchaseSuccess = () => CelebratePurchase(upgradable),
        });
    }
}
