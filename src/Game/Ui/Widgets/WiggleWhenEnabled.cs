using Engine.Tweening;

namespace Game.Ui;

/// <summary>Rocks and hops like the icon of an automated machine for as long as it runs.</summary>
public sealed class WiggleWhenEnabled : Component
{
    /// <summary>Degrees, the seconds to get there, and the seconds to stay.</summary>
    private static readonly (float To, float Seconds, float Pause)[] Rocks =
        [(8, 0.283f, 0.133f), (0, 0.283f, 0.33f), (-8, 0.283f, 0.133f), (0, 0.283f, 0.33f)];

    /// <summary>The seconds up, down and on the ground.</summary>
    private static readonly (float Up, float Down, float Pause)[] Hops =
        [(0.166f, 0.116f, 0.116f), (0.133f, 0.15f, 0.166f), (0.133f, 0.116f, 0.116f), (0.166f, 0.116f, 0.166f)];

    /// <summary>Makes an icon rock and hop around its anchor, until the tweens of <paramref name="icon"/> are stopped.</summary>
    public static void PlayBounce(Transform icon)
    {
        (icon.Rotation, icon.Position) = (0, Vector2.Zero);
        var (rocking, hopping) = (new Sequence().For(icon).Looped(), new Sequence().For(icon).Looped());
        foreach (var (degrees, seconds, rest) in Rocks)
            rocking.Then(icon.RotateTo(degrees, seconds)).Rest(rest);
        foreach (var (up, down, rest) in Hops)
            hopping.Then(icon.MoveYTo(3, up)).Then(icon.MoveYTo(-4, down)).Rest(rest);
    }

    protected override void OnEnabled() => PlayBounce(Transform);

    protected override void OnDisabled() => Tween.StopAll(Transform);
}
