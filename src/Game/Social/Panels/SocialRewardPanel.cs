using Game.Ui;

namespace Game.Social;

/// <summary>Stand-in: a reward for sharing.</summary>
public sealed class SocialRewardPanel : UnfinishedPanel;
