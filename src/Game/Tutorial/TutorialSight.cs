using Engine.Drawing;
using Game.Rewards;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>Tells whether the player can see what a tutorial points at.</summary>
internal static class TutorialSight
{
    /// <summary>
    /// Whether the object is active, and no screen, popup or dialogue is in front of it. Coins that pass do not count.
    /// </summary>
    public static bool IsUncovered(this UIMgr panels, SceneObject target)
    {
        if (!target.IsActive)
            return false;

        var order = SortOrderOf(target);
        for (var index = 0; index < panels.ActivePanels.Count; index++)
        {
            var panel = panels.ActivePanels[index];
            if (panel is ({ ExclusiveToLayer: true } or TutorialDialoguePanel) and not RewardPopupPanel { IsPassing: true }
                && panel.canvas?.SortOrder > order)
                return false;
        }

        return true;
    }

    private static int SortOrderOf(SceneObject? subject) => subject?.GetInParents<Canvas>() switch
    {
        null => 0,
        { OverrideSorting: false, IsRoot: false } inner => SortOrderOf(inner.Owner.Parent),
        var canvas => canvas.SortOrder,
    };
}
