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

    private const float JoltSeconds = 0.2f;

    /// <summary>Shows it at this scale and tilt, in degrees, from which it springs back.</summary>
    public static void Jolt(this Transform picture, Vector2 scale, float tilt = 0)
    {
        Tween.StopAll(picture);
        (picture.Scale, picture.Rotation) = (scale, tilt);
        picture.ScaleTo(Vector2.One, JoltSeconds).Eased(Ease.OutBack);
        picture.RotateTo(0, JoltSeconds).Eased(Ease.OutBack);
    }
}
