using Game.Ui;

namespace Game.Shell;

/// <summary>Stand-in: somebody speaks over the game.</summary>
public sealed class TutorialDialoguePanel : UnfinishedPanel;
