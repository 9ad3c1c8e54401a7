using Tickwork;

namespace Game.IdleScreen;

/// <summary>Folds many modifiers into one entry for each target, with one bonus for each category.</summary>
public class CombinedModifiers
{
    /// <summary>What there is room for at first; more is made as needed.</summary>
    public const int MaxTargets = 16, MaxBonusesPerTarget = 3;

    private readonly List<ModifierEntry> _modifierEntries = new(MaxTargets);

    public int Count => _modifierEntries.Count;

    public ModifierEntry this[int index] => _modifierEntries[index];

    /// <summary>All its lines are filed under the target of the first.</summary>
    public virtual void AddModifier(IModifier modifier)
    {
        if (!modifier.canBeApplied || modifier.modifierDataCollection.modifierDatas is not [var first, ..] lines)
            return;

        var entry = this[FindModifierIndex(first.modifiableId)];
        foreach (var line in lines)
            entry.Add(line.modifierCategoryId, line.GetAmount(modifier.modifierDataIndex));
    }

    /// <summary>A target that has no entry yet gets the next.</summary>
    public int FindModifierIndex(string? modifiable)
    {
        var index = _modifierEntries.FindIndex(entry => entry.modifiable == modifiable);
        return index >= 0 ? index : AddEntry(modifiable);
    }

    /// <returns>Its index.</returns>
    protected int AddEntry(string? modifiable)
    {
        _modifierEntries.Add(new ModifierEntry(modifiable));
        return Count - 1;
    }

    public readonly record struct Entry(string categoryId, double bonus)
    {
        public string FormatBonus() => ModifierDisplayUtil.FormatBonus(categoryId, bonus);
    }

    /// <param name="modifiable">Null stands for all generators.</param>
    public sealed class ModifierEntry(string? modifiable)
    {
        private readonly List<Entry> _bonuses = new(MaxBonusesPerTarget);

        public string? modifiable { get; } = modifiable;

        public IReadOnlyList<Entry> bonuses => _bonuses;

        public int bonusCount => _bonuses.Count;

        /// <summary>Set only where each modifier has an entry of its own.</summary>
        public IModifier? Modifier { get; private set; }

        public void SetModifier(IModifier modifier) => Modifier = modifier;

        /// <summary>Bonuses of one category multiply.</summary>
        public void Add(string categoryId, double bonus)
        {
            var index = _bonuses.FindIndex(entry => entry.categoryId == categoryId);
            if (index < 0)
                _bonuses.Add(new Entry(categoryId, bonus));
            else
                _bonuses[index] = new Entry(categoryId, _bonuses[index].bonus * bonus);
        }
    }
}
