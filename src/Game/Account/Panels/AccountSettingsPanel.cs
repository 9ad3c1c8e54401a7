using Game.Ui;

namespace Game.Account;

/// <summary>Stand-in: the player's account.</summary>
public sealed class AccountSettingsPanel : UnfinishedPanel;
