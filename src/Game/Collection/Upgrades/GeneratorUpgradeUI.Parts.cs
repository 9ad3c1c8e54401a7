using Game.IdleScreen;

namespace Game.Collection;

// The small displays of a cell.
public sealed partial class GeneratorUpgradeUI
{
    /// <summary>An upgrade's bonus of one category, and that of the next level if it is greater.</summary>
    [Authored]
    public sealed class BonusLine
    {
        [Authored(Required = true)] public SceneObject root = null!, nextParent = null!;
        [Authored(Required = true)] public Text currentBonus = null!, nextBonus = null!;

        public void Set(GeneratorUpgrade upgrade, string categoryId)
        {
            var line = upgrade.Archetype is { } lines ? ModifierDisplayUtil.FindModifierOfCategory(lines, categoryId) : null;
            root.ActiveSelf = line is not null;
            if (line is null)
                return;

            var (current, next) = (line.GetAmount(upgrade.modifierDataIndex), line.GetAmount(upgrade.Level));
            currentBonus.Value = ModifierDisplayUtil.FormatFactor(current);
            nextBonus.Value = ModifierDisplayUtil.FormatFactor(next);
            nextParent.ActiveSelf = upgrade.NextLevelCost is not null && next > current;
        }
    }

    /// <summary>Shows whether a generator runs by itself.</summary>
    [Authored]
    public sealed class AutomationIndicator
    {
        [Authored(Required = true)] public SceneObject onLook = null!, offLook = null!;

        public void Set(bool automated) => (onLook.ActiveSelf, offLook.ActiveSelf) = (automated, !automated);
    }
}
