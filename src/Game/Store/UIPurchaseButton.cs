using Game.Currency;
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
        currencyIcon.ImageRef = cost.Archetype?.Icon;
        labelTxt.Value = LanguageManager.Get(labelKey);
        costTxt.Value = $"{cost.amount}";
    }
}
