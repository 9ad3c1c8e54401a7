using Game.Ui;

namespace Game.Collection;

/// <summary>Stand-in: one outfit.</summary>
public sealed class CostumePopupPanel : UnfinishedPanel;
