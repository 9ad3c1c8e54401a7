using Game.Ui;

namespace Game.Services;

/// <summary>Stand-in: the question before a film is shown.</summary>
public sealed class AdsConfirmationPopup : UnfinishedPanel;
