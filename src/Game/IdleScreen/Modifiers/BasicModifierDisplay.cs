using Game.Online.Resources;
using Game.Rewards;
using Tickwork;
using static Game.IdleScreen.ModifierDisplayUtil;

namespace Game.IdleScreen;

/// <summary>One target, and its bonuses in words: as many as it has labels for.</summary>
public sealed class BasicModifierDisplay : Component
{
    [Authored(Required = true)] public DisplayableResourceDisplay targetDisplay = null!;
    [Authored] public Text[] bonusLines = [];

    public void Set(IModifier modifier) => Show(
        FindFirstTarget(modifier),
        [.. modifier.modifierDataCollection.modifierDatas.Select(line => FormatBonus(line, modifier.modifierDataIndex))]);

    public void Set(CombinedModifiers.ModifierEntry entry) =>
        Show(FindTarget(entry.modifiable), [.. entry.bonuses.Select(bonus => bonus.FormatBonus())]);

    private void Show(IDisplayableResource? target, string[] bonuses)
    {
        targetDisplay.Set(target, "");
        foreach (var (index, label) in bonusLines.Index())
        {
            label.Owner.ActiveSelf = index < bonuses.Length;
            label.Value = bonuses.ElementAtOrDefault(index) ?? "";
        }
    }
}
