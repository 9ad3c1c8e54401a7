using Game.Ui;

namespace Game.Live;

/// <summary>Stand-in: the list of announcements.</summary>
public sealed class BulletinPanel : UnfinishedPanel;
