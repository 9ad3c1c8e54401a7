using Game.Ui;

namespace Game.Store;

/// <summary>Stand-in: the odds of a parcel.</summary>
public sealed class DropRatePopupPanel : UnfinishedPanel;
