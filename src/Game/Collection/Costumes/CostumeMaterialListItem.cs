using Game.Ui;
using Game.Ui.UISystem;

namespace Game.Collection;

/// <summary>One material in the cost of a costume: how many are held, of how many needed.</summary>
public sealed class CostumeMaterialListItem : Component
{
    [Authored(Required = true)] public WebSprite icon = null!;
    [Authored(Required = true)] public Text amountTxt = null!;
    [Authored(Required = true)] public SceneObject requirementsMetObject = null!;
    [Authored(Required = true)] public VexorButton btn = null!;

    public void Set(ImageRef? iconRef, int amountRequired, int amountOwned)
    {
        var isMet = amountOwned >= amountRequired;
        icon.ImageRef = iconRef;
        amountTxt.Value = $"{amountOwned}/{amountRequired}";
        requirementsMetObject.ActiveSelf = isMet;
        btn.SetStatePrefix(isMet ? "RequirementsMet" : null);
    }
}
