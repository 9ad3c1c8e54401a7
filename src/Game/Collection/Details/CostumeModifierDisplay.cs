using Game.IdleScreen;
using Game.Rewards;
using Game.Ui;
using static Game.IdleScreen.ModifierDisplayUtil;

namespace Game.Collection;

/// <summary>
/// The card of one entry of a <see cref="CostumeCombinedModifiers"/>: whose bonus it is, for what, and in all.
/// </summary>
public sealed class CostumeModifierDisplay : Component
{
    [Authored] public DisplayableResourceDisplay? targetDisplay;
    [Authored] public CostumeListItem? costumeItem;
    [Authored(Required = true)] public CostumeBonusItem bonusItemPrefab = null!;

    /// <summary>The card's layout grows with it.</summary>
    [Authored(Required = true)] public SceneObject bonusLineContainer = null!;

    private ViewPool<CostumeBonusItem> Lines => field ??= new(bonusItemPrefab, bonusLineContainer);

    public void Set(ICostumeModifier costumeModifier)
    {
        targetDisplay?.Set(FindFirstTarget(costumeModifier), "");
        costumeItem?.Set(costumeModifier);
    }

    public void Set(
        CombinedModifiers.ModifierEntry entry, string modifiableId, Dictionary<string, Dictionary<string, double>>? baseBonuses)
    {
        if (entry.Modifier is ICostumeModifier source)
            costumeItem?.Set(source);

        // Such a bonus is filed under all generators, but does nothing for them.
        var isForFight = entry.bonuses is [{ categoryId: AscensionPowerCategory }, ..];
        if (isForFight)
            targetDisplay?.Set(GetBonusIcon(AscensionPowerCategory), GetName(AscensionPowerCategory));
        else
            targetDisplay?.Set(FindTarget(entry.modifiable), "");

        var factors = baseBonuses?.GetValueOrDefault(modifiableId) ?? [];
        Lines.Show(entry.bonuses, (line, bonus) =>
        {
            var total = factors.GetValueOrDefault(bonus.categoryId, 1) * bonus.bonus;
            line.Set(bonus.categoryId, total, nextBonus: null, showCategoryText: !isForFight);
        });
    }
}
