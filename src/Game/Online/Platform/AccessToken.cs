namespace Game.Online.Platform;

/// <summary>Stand-in: the player's token, which is neither stored nor refreshed.</summary>
public sealed record AccessToken(string Token);
