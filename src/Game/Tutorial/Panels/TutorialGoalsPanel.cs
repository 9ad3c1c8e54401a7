using Game.Ui;

namespace Game.Tutorial;

/// <summary>Stand-in: the goals that a tutorial sets.</summary>
public sealed class TutorialGoalsPanel : UnfinishedPanel;
