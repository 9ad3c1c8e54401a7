using Engine.Drawing;

namespace Game.Social;

public enum SocialMediaType { Facebook, Instagram, Reddit, Twitter, Newsletter, Website }

/// <summary>The channels on which the game's makers can be found, in the order in which they are shown.</summary>
public sealed class SocialMediaData : DataAsset
{
    [Authored] public List<SocialMediaItem> socialMediaItems = [];

    public SocialMediaItem? GetSocialMediaItem(SocialMediaType type) => socialMediaItems.Find(item => item.type == type);
}

/// <summary>One channel. Without an address it is not shown.</summary>
[Authored]
public sealed class SocialMediaItem
{
    public SocialMediaType type;
    public Picture? sprite;
    public Picture? background;
    public Material? defaultMaterial;
    public Material? disabledMaterial;

    /// <summary>An address, or the path of one of the backend's pages.</summary>
    public string url = "";
}
