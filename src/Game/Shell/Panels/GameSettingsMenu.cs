using Game.Ui;

namespace Game.Shell;

/// <summary>Stand-in: the menu behind the cog.</summary>
public sealed class GameSettingsMenu : UnfinishedPanel;
