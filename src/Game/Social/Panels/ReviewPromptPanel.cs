using Game.Ui;

namespace Game.Social;

/// <summary>Stand-in: asks what the player thinks of the game.</summary>
public sealed class ReviewPromptPanel : UnfinishedPanel;
