using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Stand-in: explains curios.</summary>
public sealed class CollectorsInfoPopupPanel : UnfinishedPanel;
