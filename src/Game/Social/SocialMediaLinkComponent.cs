/*
 * Fills a button from a channel's type, sprite and address.
 */
using Engine.Drawing;
using Engine.Platform;

namespace Game.Social;

/// <summary>A button that opens one channel in the browser.</summary>
public sealed class SocialMediaLinkComponent : Component
{
    [Authored(Required = true)] public Image icon = null!;
    [Authored(Required = true)] public Button button = null!;

    public void Set(SocialMediaItem channel)
    {
        Owner.Name = channel.type.ToString();
        icon.Picture = channel.sprite;
        // Adds a handler at each call, so Set is meant to run once per button.
        button.Clicked.Add(() => Links.Open(channel.url));
    }
}
