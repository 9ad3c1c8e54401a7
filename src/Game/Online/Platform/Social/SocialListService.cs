namespace Game.Online.Platform.Social;

/// <summary>Stand-in: the player's friends, and those they have blocked. It offers no request yet.</summary>
public sealed class SocialListService;
