using Engine.Drawing;

namespace Game.Ui;

/// <summary>Shows its picture on an image in the world, at once and without an offset.</summary>
public sealed class WebSpriteForSpriteRenderer : WebSprite
{
    [Authored] public Image? spriteRenderer;

    protected override void SetSprite(Picture? sprite, float x, float y)
    {
        CurrentSprite = sprite;
        spriteRenderer?.Picture = sprite;
    }
}
