using Game.Rewards;

namespace Game.IdleScreen;

/// <summary>A list of targets, each followed by its bonuses. What it has made for one list it uses again for the next.</summary>
public sealed class CombinedModifierDisplay : Component
{
    /// <summary>The header above the lines of one target. If unset, each line names its target itself.</summary>
    [Authored] public DisplayableResourceDisplay? headerTemplate;

    [Authored(Required = true)] public CostumeBonusItem bonusLineTemplate = null!;
    [Authored(Required = true)] public SceneObject bonusLineContainer = null!;

    private readonly List<DisplayableResourceDisplay> _headerList = [];
    private readonly List<CostumeBonusItem> _costumeBonusLines = [];

    private int _currentSiblingIndex;
    private int _currentBonusLineCount;

    /// <param name="header">The child of the container that the list follows. An empty list hides it.</param>
    public void Set(CombinedModifiers? modifiers, SceneObject header)
    {
        HideAll();
        header.ActiveSelf = modifiers is { Count: > 0 };
        _currentSiblingIndex = header.SiblingIndex;

        var headers = 0;
        for (var index = 0; index < modifiers?.Count; index++)
        {
            if (modifiers[index] is not { bonusCount: > 0 } entry)
                continue;

            if (headerTemplate is not null)
                PlaceNext(_headerList, headers++, headerTemplate).Set(ModifierDisplayUtil.FindTarget(entry.modifiable), "");
            Set(entry);
        }
    }

    /// <summary>Adds its bonuses after what is shown already.</summary>
    public void Set(CombinedModifiers.ModifierEntry entry)
    {
        foreach (var (categoryId, bonus) in entry.bonuses)
        {
            var line = PlaceNext(_costumeBonusLines, _currentBonusLineCount++, bonusLineTemplate);
            line.Set(categoryId, bonus, nextBonus: null, showCategoryText: headerTemplate is null);
            line.ShowTarget(categoryId, ModifierDisplayUtil.FindTarget(entry.modifiable));
        }
    }

    public void HideAll()
    {
        _headerList.ForEach(header => header.Owner.ActiveSelf = false);
        _costumeBonusLines.ForEach(line => line.Hide());
        _currentBonusLineCount = 0;
    }

    private T PlaceNext<T>(List<T> made, int index, T template) where T : Component
    {
        if (index == made.Count)
            made.Add(template.Instantiate(bonusLineContainer));

        made[index].Owner.ActiveSelf = true;
        made[index].Owner.SiblingIndex = ++_currentSiblingIndex;
        return made[index];
    }
}
