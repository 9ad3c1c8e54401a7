using Game.Ui;

namespace Game.Rewards;

/// <summary>Stand-in: a few rewards side by side.</summary>
public sealed class RewardPopupPanel : UnfinishedPanel;
