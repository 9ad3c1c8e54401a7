/*
 * Fills a link button from one SocialMediaItem and opens that channel's address on a click.
 */
using Engine.Drawing;

namespace Game.Social;

/// <summary>A button that opens one channel in the browser.</summary>
public sealed class SocialMediaLinkComponent : Component
{
    [Authored(Required = true)] public Image icon = null!;
    [Authored] public Image? background;
    [Authored(Required = true)] public Button button = null!;

    /// <summary>
    /// Call it once for each button, since every call adds another click handler. A channel without
    /// a background picture hides the background object.
    /// </summary>
    public void Set(SocialMediaItem channel)
    {
        Owner.Name = channel.type.ToString();
        icon.Picture = channel.sprite;
        background?.Owner.ActiveSelf = channel.background is not null;
        background?.Picture = channel.background;
        background?.Material = channel.defaultMaterial;
        button.Clicked.Add(() => TownPages.Open(channel.url));
    }
}
