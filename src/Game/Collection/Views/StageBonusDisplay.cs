using Game.Idle;
using Game.IdleScreen;
using Game.Ui;
using Tickwork;

namespace Game.Collection;

/// <summary>Which generator of the current stage a member helps, and how much. If none, another one, darkened.</summary>
public sealed class StageBonusDisplay : Component
{
    [Authored(Required = true)] public WebSprite icon = null!;

    /// <summary>Shown for a member who does nothing here.</summary>
    [Authored(Required = true)] public SceneObject elsewhereLook = null!;

    /// <summary>Holds the factor. Hidden for a member who does nothing here.</summary>
    [Authored] public SceneObject? factorRoot;

    /// <inheritdoc cref="factorRoot"/>
    [Authored] public Text? factor;

    /// <param name="member">Null, for what is no member, hides it.</param>
    public void Set(IModifier? member)
    {
        var bonuses = member?.modifierDataCollection;
        var helpsInStage = bonuses.HelpsInStage();
        var bonus = bonuses.FindBonusForStage() ?? bonuses?.modifierDatas.FirstOrDefault();
        Owner.ActiveSelf = bonus is not null;
        elsewhereLook.ActiveSelf = !helpsInStage;
        factorRoot?.ActiveSelf = helpsInStage;
        if (bonus is null)
            return;

        icon.ImageRef = bonus.affectAll
            ? ModifierDisplayUtil.GetBonusIcon(bonus.modifierCategoryId)
            : ModifierDisplayUtil.FindTarget(bonus)?.Icon;
        factor?.Value = ModifierDisplayUtil.FormatFactor(bonus.GetAmount(member!.modifierDataIndex));
    }
}
