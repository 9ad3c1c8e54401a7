using Game.Ui;

namespace Game.Rewards;

/// <summary>Stand-in: presents somebody or something new.</summary>
public sealed class RewardUnlockPanel : UnfinishedPanel;
