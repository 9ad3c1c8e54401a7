using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Stand-in: the question before the lamp is lit.</summary>
public sealed class AscensionPopupPanel : UnfinishedPanel;
