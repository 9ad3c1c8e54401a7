using Game.Ui;

namespace Game.Account;

/// <summary>Stand-in: who made the game.</summary>
public sealed class CreditPanel : UnfinishedPanel;
