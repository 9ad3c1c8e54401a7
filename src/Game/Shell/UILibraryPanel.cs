using Game.Ui;

namespace Game.Shell;

/// <summary>A panel that does nothing, for a scene that only lays out widgets. The table of panels has no row for it.</summary>
public sealed class UILibraryPanel : UIPanel;
