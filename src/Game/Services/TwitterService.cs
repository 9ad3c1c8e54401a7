namespace Game.Services;

/// <summary>Stand-in: sharing on a social network. It only knows whether the player's account is linked.</summary>
public sealed class TwitterService
{
    public static bool Authorized { get; set; }
}
