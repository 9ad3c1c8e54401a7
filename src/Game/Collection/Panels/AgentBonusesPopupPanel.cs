using Game.Ui;

namespace Game.Collection;

/// <summary>Stand-in: the bonuses of all members together.</summary>
public sealed class AgentBonusesPopupPanel : UnfinishedPanel;
