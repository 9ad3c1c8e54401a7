using Game.Ui;
using static Game.IdleScreen.ModifierDisplayUtil;

namespace Game.Collection;

/// <summary>One bonus that an agent or a costume gives to a generator.</summary>
public sealed class BonusFromAgentDisplay : Component
{
    [Authored(Required = true)] public WebSprite agentIcon = null!, bonusTypeIcon = null!;
    [Authored] public WebSprite? targetIcon;
    [Authored(Required = true)] public Text agentName = null!, bonusText = null!;

    /// <param name="modifier">The agent or the costume.</param>
    /// <param name="dataIndex">Which of its modifier lines to show.</param>
    public void Set(ICostumeModifier modifier, int dataIndex)
    {
        var source = (PersonaArchetype)modifier.modifierDataCollection;
        var line = source.modifierDatas[dataIndex];
        agentIcon.ImageRef = source.Icon;
        agentName.Value = source.Name;
        targetIcon?.ImageRef = FindTarget(line)?.Icon;
        bonusTypeIcon.ImageRef = GetBonusIcon(line.modifierCategoryId);
        bonusTypeIcon.ImageCom?.Material = GetBonusMaterial(line.modifierCategoryId);
        bonusText.Value = FormatFactor(line.GetAmount(modifier.modifierDataIndex));
    }
}
