using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Stand-in: explains a group on the guild wall.</summary>
public sealed class DisplayCaseInfoPopup : UnfinishedPanel;
