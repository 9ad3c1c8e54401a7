using Game.Store;

namespace Game.Collection;

/// <summary>Wraps a <see cref="ShardUpgradeButton"/> that stays in sight, disabled, when there is no level to buy.</summary>
public sealed class MaxedShardUpgradeButton : Component
{
    [Authored(Required = true)] public ShardUpgradeButton button = null!;
    [Authored] public SceneObject? purchaseDetailsContainer;
    [Authored(Required = true)] public Text buttonText = null!;

    public bool atMax { get; private set; }

    public void Set(IShardUpgradable upgradable, IShopReturn? onBackFromShop)
    {
        if (upgradable.NextLevelCost is null)
        {
            Show(LanguageManager.Get("AtMaxLevel"), hasPrice: false);
            return;
        }

        button.Set(upgradable, onBackFromShop);
        Show(LanguageManager.Get("Upgrade"), hasPrice: true);
    }

    public void SetLocked() => Show(LanguageManager.Get("Locked"), hasPrice: false);

    private void Show(string words, bool hasPrice)
    {
        atMax = !hasPrice;
        buttonText.Value = words;
        button.maxButton = this;
        button.OnClickFinished();
        purchaseDetailsContainer?.ActiveSelf = hasPrice;
        if (hasPrice)
            return;

        button.CleanUp();
        button.purchaseCurrency.ImageRef = null;
        button.purchaseAmount.Value = "";
    }
}
