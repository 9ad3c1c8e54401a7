using Game.Idle;

namespace Game.IdleScreen;

/// <summary>Stand-in: celebrates a finished stage. It closes at once.</summary>
public sealed class OperationRebootLegacyPanel
{
    public static void OpenWith(StageArchetype? stageArchetype, Action onClose) => onClose();
}
