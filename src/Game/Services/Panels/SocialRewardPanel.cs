using Game.Ui;

namespace Game.Services;

/// <summary>Stand-in: a reward for sharing.</summary>
public sealed class SocialRewardPanel : UnfinishedPanel;
