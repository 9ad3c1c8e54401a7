using Engine.Assets;
using Engine.Drawing;
using Engine.Skeletons;

namespace Game.Ui;

/// <summary>Shows a character's portrait without its disc, for frames that bring a background of their own.</summary>
public sealed class WebSpriteForCutout : WebSprite
{
    protected override Picture? PictureIn(PictureAddress address, Asset? asset) =>
        (asset as Skeleton)?.Cutout ?? base.PictureIn(address, asset);
}
