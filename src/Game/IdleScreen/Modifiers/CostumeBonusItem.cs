using Engine.Drawing;
using Game.Idle;
using Game.Online.Resources;
using Game.Ui;
using Game.Ui.UISystem;
using Tickwork;
using static Game.IdleScreen.ModifierDisplayUtil;

namespace Game.IdleScreen;

/// <summary>One bonus in a line: its icon and name, what it is now, and perhaps what the next level makes of it.</summary>
public sealed class CostumeBonusItem : Component
{
    [Authored(Required = true)] public WebSprite categoryIcon = null!;
    [Authored(Required = true)] public Text categoryText = null!;
    [Authored(Required = true)] public Text currentBonusText = null!;
    [Authored] public Text? nextLevelText;
    [Authored] public SceneObject? nextLevelArrow;

    /// <summary>A line that has these names the generator that the bonus is for, in place of the category.</summary>
    [Authored] public WebSprite? targetIcon;

    [Authored] public SceneObject? targetRoot;

    /// <summary>Shown for a bonus that does nothing in the current stage.</summary>
    [Authored] public SceneObject[] elsewhereLooks = [];

    public void Set(IModifierData data, int level, int? nextLevel)
    {
        Show(data.modifierCategoryId, FormatBonusShort(data, level), nextLevel is { } next ? data.GetAmount(next) : null);
        ShowTarget(data.modifierCategoryId, FindTarget(data));
    }

    /// <summary>Call it after the bonus has been shown. A bonus for the boss fight has no generator to name.</summary>
    public void ShowTarget(string categoryId, IDisplayableResource? target)
    {
        if (targetIcon is null || target is null)
            return;

        if (categoryId == AscensionPowerCategory)
        {
            ShowElsewhere(!StageBonuses.StrongerLanternHelps);
            return;
        }

        targetRoot?.ActiveSelf = true;
        targetIcon.ImageRef = target.Icon;
        categoryText.Value = target.Name;
        ShowElsewhere(target is GeneratorArchetype generator && !StageBonuses.IsInStage(generator.modifiableId));
    }

    /// <param name="nextBonus">A factor on the current bonus.</param>
    public void Set(string categoryId, double currentBonus, double? nextBonus, bool showCategoryText)
    {
        Show(categoryId, FormatFactor(currentBonus), nextBonus is null or 1 ? null : nextBonus * currentBonus);
        categoryText.Owner.ActiveSelf = showCategoryText;
    }

    /// <param name="next">Null hides it, and its arrow.</param>
    public void Show(ImageRef? icon, Material? iconMaterial, string name, string current, string? next)
    {
        Owner.ActiveSelf = categoryText.Owner.ActiveSelf = true;
        targetRoot?.ActiveSelf = false;
        ShowElsewhere(false);
        categoryIcon.ImageRef = icon;
        categoryIcon.ImageCom?.Material = iconMaterial;
        categoryText.Value = name;
        currentBonusText.Value = current;
        nextLevelArrow?.ActiveSelf = next is not null;
        nextLevelText?.Owner.ActiveSelf = next is not null;
        nextLevelText?.Value = next ?? "";
    }

    public void Hide() => Owner.ActiveSelf = false;

    private void ShowElsewhere(bool show)
    {
        foreach (var look in elsewhereLooks)
            look.ActiveSelf = show;
    }

    private void Show(string categoryId, string current, double? next) => Show(
        GetBonusIcon(categoryId), GetBonusMaterial(categoryId), GetName(categoryId),
        current, next is { } amount ? FormatFactor(amount) : null);
}
