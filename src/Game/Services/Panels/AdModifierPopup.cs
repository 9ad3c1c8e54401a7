using Game.Ui;

namespace Game.Services;

/// <summary>Stand-in: the offer of a boost for watching a film.</summary>
public sealed class AdModifierPopup : UnfinishedPanel;
