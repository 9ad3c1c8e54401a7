using Engine.Drawing;
using Game.Collection;

namespace Game.Live;

/// <summary>Shows the theme's garland and its host. Either may be left out.</summary>
public sealed class ThemeableDecoration : ThemeableComponent
{
    [Authored] public Image[] garlands = [];
    [Authored] public WebSpine? host;

    public override void Apply(Theme theme)
    {
        foreach (var garland in garlands)
        {
            garland.Picture = theme.texture;
            garland.Enabled = theme.texture is not null;
        }

        host?.Owner.ActiveSelf = theme.host.Length > 0;
        if (theme.host.Length > 0)
            host?.Set(theme.host);
    }
}
