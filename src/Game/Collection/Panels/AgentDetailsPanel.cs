using Game.Ui;

namespace Game.Collection;

/// <summary>Stand-in: one member of the guild.</summary>
public sealed class AgentDetailsPanel : UnfinishedPanel;
