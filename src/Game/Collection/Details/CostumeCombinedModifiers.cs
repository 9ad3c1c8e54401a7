using Game.IdleScreen;
using Tickwork;

namespace Game.Collection;

/// <summary>
/// The bonuses of an agent and its costumes, with one entry for each of them and each of its targets. An entry can tell
/// what the others multiply it by.
/// </summary>
public sealed class CostumeCombinedModifiers : CombinedModifiers
{
    /// <summary>The target id of an entry that affects all generators.</summary>
    public const string All = "all";

    /// <summary>The index of one entry for each total. Entries for the same target and categories have one total.</summary>
    public IEnumerable<int> Totals => Enumerable.Range(0, Count).DistinctBy(index =>
        (GetModifierId(index), string.Join(' ', this[index].bonuses.Select(bonus => bonus.categoryId))));

    public override void AddModifier(IModifier modifier)
    {
        if (!modifier.canBeApplied)
            return;

        foreach (var lines in modifier.modifierDataCollection.modifierDatas.GroupBy(TargetOf))
        {
            var entry = this[AddEntry(lines.Key)];
            entry.SetModifier(modifier);
            foreach (var line in lines)
                entry.Add(line.modifierCategoryId, line.GetAmount(modifier.modifierDataIndex));
        }
    }

    public string GetModifierId(int index) => this[index].modifiable ?? All;

    /// <summary>The factor that the other entries add to each category of an entry, under its target id.</summary>
    /// <returns>Null if there is no such entry, or it has no bonuses.</returns>
    public Dictionary<string, Dictionary<string, double>>? GetBaseModifier(int index)
    {
        if (index < 0 || index >= Count || this[index].bonuses is not [var first, ..] bonuses)
            return null;

        var target = GetModifierId(index);
        var ignoresTargets = first.categoryId == ModifierDisplayUtil.AscensionPowerCategory;
        var factors = bonuses.ToDictionary(bonus => bonus.categoryId, _ => 1.0);
        for (var other = 0; other < Count; other++)
        {
            if (other == index || !(ignoresTargets || GetModifierId(other) == All || GetModifierId(other) == target))
                continue;

            foreach (var bonus in this[other].bonuses.Where(bonus => factors.ContainsKey(bonus.categoryId)))
                factors[bonus.categoryId] *= bonus.bonus;
        }

        return new() { [target] = factors };
    }

    private static string? TargetOf(IModifierData line) => line.affectAll ? null : line.modifiableId;
}
