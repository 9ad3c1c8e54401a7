namespace Game.Online.Platform.Social;

/// <summary>Stand-in: the player's alias. It offers no request yet.</summary>
public sealed class TagService;
