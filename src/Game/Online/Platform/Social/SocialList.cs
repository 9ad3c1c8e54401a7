namespace Game.Online.Platform.Social;

/// <summary>The gamer tags of the player's friends, and of those whom the player has blocked.</summary>
public sealed record SocialList(List<long>? friend, List<long>? block)
{
    public bool IsFriend(long gamerTag) => friend?.Contains(gamerTag) == true;

    public bool IsBlocked(long gamerTag) => block?.Contains(gamerTag) == true;
}

/// <summary>Tells whether another player is blocked now.</summary>
public sealed record PlayerBlockStatus(long playerB, bool isBlocked)
{
    public long Player => playerB;
}
