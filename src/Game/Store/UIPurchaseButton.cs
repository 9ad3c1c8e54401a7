using System.Globalization;
using Game.Currency;
using Game.Online.Resources;
using Game.Ui;

namespace Game.Store;

/// <summary>A button that shows a price: what it does, how much that costs, and in which currency.</summary>
public sealed class UIPurchaseButton : Component
{
    [Authored(Required = true)] public WebSprite currencyIcon = null!;
    [Authored(Required = true)] public Text labelTxt = null!, costTxt = null!;
    [Authored(Required = true)] public VexorButton button = null!;

    public void SetCost(Cost cost, string labelKey = "Buy")
    {
        // Not by way of the player's balance: they have none of a currency that they have never held.
        currencyIcon.ImageRef = (ResourceCache.Current.GetCached(cost.currency_id) as CurrencyArchetype)?.icon;
        labelTxt.Value = LanguageManager.Get(labelKey);
        costTxt.Value = cost.amount.ToString(CultureInfo.InvariantCulture);
    }
}
