using Game.Ui;

namespace Game.Ads;

/// <summary>Stand-in: a reward with a title and a message of its own.</summary>
public sealed class GenericRewardPanel : UnfinishedPanel;
