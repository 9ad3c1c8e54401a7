using Engine.Drawing;
using Game.Ui;

namespace Game.Collection;

/// <summary>A member that the player does not own yet: a silhouette, and the stage in which it can be found.</summary>
public sealed class LockedAgentListItem : Component
{
    [Authored(Required = true)] public CanvasGroup lockDetailsGroup = null!;
    [Authored(Required = true)] public Text stageNumberText = null!;
    [Authored] public WebSprite? silhouette;

    public void Set(ICollectionMemberArchetype? archetype)
    {
        silhouette?.ImageRef = archetype?.Icon;
        lockDetailsGroup.Alpha = archetype is { UnlockStage: >= 0 } ? 1 : 0;
        stageNumberText.Value = $"{archetype?.UnlockStage}";
    }
}
