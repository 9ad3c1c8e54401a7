using Game.Ui;

namespace Game.Shell;

/// <summary>Stand-in: the terms that a new player accepts.</summary>
public sealed class LegalPopupPanel : UnfinishedPanel;
