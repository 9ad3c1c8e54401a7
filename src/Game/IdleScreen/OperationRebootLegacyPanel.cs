using Game.Idle;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Stand-in: celebrates a finished stage. It closes at once.</summary>
public sealed class OperationRebootLegacyPanel : UnfinishedPanel
{
    public static void OpenWith(StageArchetype? stageArchetype, Action onClose) => onClose();
}
