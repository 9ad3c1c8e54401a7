using Game.Ui;

namespace Game.Rewards;

/// <summary>Stand-in: the opening of a parcel.</summary>
public sealed class RewardMomentPanel : UnfinishedPanel;
