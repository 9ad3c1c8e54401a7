using Game.Ui;

namespace Game.Live;

/// <summary>Stand-in: one announcement.</summary>
public sealed class AnnouncementPanel : UnfinishedPanel;
