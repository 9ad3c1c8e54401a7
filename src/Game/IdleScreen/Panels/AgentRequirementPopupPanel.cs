using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Stand-in: tells whom a machine needs.</summary>
public sealed class AgentRequirementPopupPanel : UnfinishedPanel;
