using Engine.Animation;
using Engine.Tweening;

namespace Game.Live;

/// <summary>
/// How the pictures of a fight answer clicks. A large one that flashes more than three times a second can cause seizures, so a
/// click changes it for a while, and further clicks only jolt it.
/// </summary>
internal static class ClickResponse
{
    /// <summary>How long a picture stays changed after the last click. So it flashes at most twice a second.</summary>
    public const float HoldSeconds = 0.5f;

    private const float JoltSeconds = 0.15f;

    /// <summary>Shows it at this scale, from which it springs back.</summary>
    public static void Jolt(this Transform picture, Vector2 scale)
    {
        Tween.StopAll(picture);
        picture.Scale = scale;
        picture.ScaleTo(Vector2.One, JoltSeconds).Eased(Ease.OutQuad);
    }
}
