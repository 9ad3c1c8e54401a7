using Game.Ui;

namespace Game.Ads;

/// <summary>Stand-in: a reward from the offer wall.</summary>
public sealed class TapJoyRewardPanel : UnfinishedPanel;
