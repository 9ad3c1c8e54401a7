using Engine.Drawing;

namespace Game.IdleScreen;

/// <summary>One of the looks that an image can be given.</summary>
[Authored]
public sealed class SpriteAndColor
{
    public Picture? sprite;
    public Color color = Color.White;

    public void Set(Image image) => (image.Picture, image.Color) = (sprite, color);
}
