using Game.Ui;

namespace Game.Rewards;

/// <summary>Stand-in: the rewards of a gloaming hour.</summary>
public sealed class ShootOutRewardMomentPanel : UnfinishedPanel;
