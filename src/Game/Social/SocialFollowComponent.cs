namespace Game.Social;

/// <summary>Stand-in: a row of the panel that leads to the social networks. It only names them.</summary>
public sealed class SocialFollowComponent
{
    public enum SocialMediaType { facebook, instagram, reddit, twitter, newsletter, website, none }
}
