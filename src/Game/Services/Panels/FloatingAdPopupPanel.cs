using Game.Ui;

namespace Game.Services;

/// <summary>Stand-in: the offer of a passing visitor.</summary>
public sealed class FloatingAdPopupPanel : UnfinishedPanel;
