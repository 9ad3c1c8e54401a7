using Game.Ui;

namespace Game.Live;

/// <summary>Stand-in: the rewards of each rank.</summary>
public sealed class RankRewardDetailPanel : UnfinishedPanel;
