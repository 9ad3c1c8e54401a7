using System.Globalization;
using Game.Account;
using Game.Idle;
using Game.IdleScreen;
using Game.Rewards;
using Game.Ui;
using Game.Ui.UISystem;
using static Game.Store.DropRateTable;

namespace Game.Store;

/// <summary>One row of a <see cref="DropRateTable"/>: what, how many and how likely.</summary>
public sealed class DropRateListItem : Component
{
    public static readonly ImageRef AgentShardIcon = ShardIcons.Agent;
    public static readonly ImageRef CostumeShardIcon = ShardIcons.Costume;
    public static readonly ImageRef GeneratorShardIcon = ShardIcons.Generator;
    public static readonly ImageRef OtherRewardIcon = new("questions_mark_icon", "ui_icons_general");

    [Authored(Required = true)] public Text nameLabel = null!;
    [Authored(Required = true)] public Text quantity = null!;
    [Authored(Required = true)] public Text chance = null!;
    [Authored(Required = true)] public RewardItem reward = null!;
    [Authored(Required = true)] public RarityMaterialDisplay rarityDisplay = null!;
    [Authored(Required = true)] public Button infoButton = null!;

    private BaseEntry? _entry;
    private LootBoxArchetype? _sourceLootBox;

    /// <summary>Sets a row outside the popup.</summary>
    /// <param name="sourceLootBox">Gives the popup its title if the player opens a nested table from here.</param>
    /// <param name="forceMainContent">A share of earnings is one of the main operation's, also during an event.</param>
    public void Set(BaseEntry entry, LootBoxArchetype? sourceLootBox, bool forceMainContent)
    {
        _sourceLootBox = sourceLootBox;
        Show(entry, forceMainContent);
    }

    /// <exception cref="NotImplementedException">The entry is of no known kind.</exception>
    public void Set(BaseEntry entry) => Show(entry, forceMainContent: false);

    public void Clear()
    {
        _entry = null;
        nameLabel.Value = quantity.Value = chance.Value = "";
        infoButton.Owner.ActiveSelf = false;
        reward.Set(image: null, text: null);
        reward.SetMaterial(null);
        reward.SetRarity(null);
    }

    protected override void OnCreated() => infoButton.Clicked.Add(OpenSubTable);

    private static string QuantityText(BaseEntry entry) => entry.minQuantity == BaseEntry.MaxOnly
        ? LanguageManager.Get("DropRateIdleCurrencyAmount", entry.maxQuantity)
        : LanguageManager.Get(
            "DropRateCurrencyAmount",
            entry.minQuantity == entry.maxQuantity ? entry.maxQuantity : $"{entry.minQuantity} - {entry.maxQuantity}");

    private static string ShareOfEarnings(float coefficient, bool forceMainContent)
    {
        var operation = forceMainContent ? Character.GetFirst()?.main_content : TickworkService.Current.ServerContent;
        var amount = Util.ToIdleCurrencyString(Math.Max(0, operation?.cumulativeAmount ?? 0) * coefficient);
        return LanguageManager.Get("DropRateIdleCurrencyAmount", amount);
    }

    private static (string Name, ImageRef? Icon) DefaultsOf(BaseEntry entry) => entry switch
    {
        GrantableResourceEntry { reward.Resource: var resource } => (resource?.Name ?? "", resource?.Icon),
        LootEntry => (LanguageManager.Get("DropRateRewardsOther"), OtherRewardIcon),
        IdleCurrencySpecificEntry or IdleCurrencyGrantEntry =>
            (LanguageManager.Get("IdleCurrency"), ContentArchetype.IdleCurrencyIcon),
        ContextualLootEntry loot => loot.category switch
        {
            ContextualLootCategory.Agent =>
                (LanguageManager.Get("DropRateRewardsAgent", LanguageManager.Get($"Rarity_{loot.rarity}")), AgentShardIcon),
            ContextualLootCategory.Costume => (LanguageManager.Get("DropRateRewardsCostume"), CostumeShardIcon),
            ContextualLootCategory.Generator => (LanguageManager.Get("DropRateRewardsGenerator"), GeneratorShardIcon),
            ContextualLootCategory.Collector => (LanguageManager.Get("DropRateRewardsCollector"), AgentShardIcon),
            _ => ("", null),
        },
        _ => throw new NotImplementedException(
            $"DropRateListItem does not know how to set entry of type {entry.GetType().Name}"),
    };

    private void Show(BaseEntry entry, bool forceMainContent)
    {
        var (name, icon) = DefaultsOf(entry);
        Clear();
        _entry = entry;
        if (entry is GrantableResourceEntry particular)
            reward.Set(particular.reward);
        else if (entry is ContextualLootEntry { category: ContextualLootCategory.Agent } patches)
            rarityDisplay.Set(patches.rarity);
        else if (entry is IdleCurrencySpecificEntry or IdleCurrencyGrantEntry)
            reward.icon?.ImageCom?.Material = IdleCurrencyMaterialSource.GetMaterial();

        nameLabel.Value = entry.dropRateName ?? name;
        reward.icon?.ImageRef = entry.dropRateIcon ?? icon;
        quantity.Value = entry is IdleCurrencyGrantEntry grant
            ? ShareOfEarnings(grant.coeffecient, forceMainContent)
            : QuantityText(entry);
        chance.Owner.ActiveSelf = entry.chance < 1;
        chance.Value = entry.chance.ToString("P2", CultureInfo.CurrentCulture);
        infoButton.Owner.ActiveSelf = entry is LootEntry;
    }

    private void OpenSubTable()
    {
        if (_entry is not LootEntry nested)
            return;

        UIMgr.Current.EnsurePanel<DropRatePopupPanel>(popup =>
        {
            popup.SetTitle(_sourceLootBox);
            popup.SetTable(nested.subTable);
            popup.Open();
        });
    }
}
