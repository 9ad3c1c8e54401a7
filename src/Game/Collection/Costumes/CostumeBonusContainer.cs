using Game.IdleScreen;

namespace Game.Collection;

/// <summary>The bonuses of a costume, one row for each: now, and at the next level if there is one.</summary>
public sealed class CostumeBonusContainer : Component
{
    /// <summary>Bonuses for which there is no row are left out.</summary>
    [Authored] public CostumeBonusItem[] bonusLines = [];

    public void Set(Costume? costume)
    {
        var index = costume?.modifierDataIndex ?? 0;
        Show(costume?.Archetype, index, costume?.next_level_cost is null ? null : index + 1);
    }

    /// <summary>Shows the first level of a costume that need not be owned.</summary>
    public void SetArchetype(CostumeArchetype? costumeArchetype) => Show(costumeArchetype, 0, nextIndex: null);

    private void Show(CostumeArchetype? archetype, int index, int? nextIndex)
    {
        Owner.ActiveSelf = archetype is not null;
        foreach (var (place, row) in bonusLines.Index())
        {
            if (archetype?.modifiers.ElementAtOrDefault(place) is { } line)
                row.Set(line, index, nextIndex);
            else
                row.Hide();
        }
    }
}
