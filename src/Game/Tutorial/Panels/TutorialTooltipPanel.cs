using Game.Ui;

namespace Game.Tutorial;

/// <summary>Stand-in: a tutorial's hint.</summary>
public sealed class TutorialTooltipPanel : UnfinishedPanel;
