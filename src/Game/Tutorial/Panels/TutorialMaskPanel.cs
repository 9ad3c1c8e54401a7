using Game.Ui;

namespace Game.Tutorial;

/// <summary>Stand-in: dims all but what a tutorial points at.</summary>
public sealed class TutorialMaskPanel : UnfinishedPanel;
