using Game.Ui;

namespace Game.Shell;

/// <summary>Stand-in: volumes and other settings.</summary>
public sealed class GameSettingsPanel : UnfinishedPanel;
