using Engine.Animation;

namespace Engine.Tweening;

/// <summary>
/// Swings about a value that die away, for <c>icon.WobbleScale(Vector2.One, Wobble.Punch(0.5f))</c> and its like.
/// </summary>
public sealed class Wobble
{
    private readonly Keyframes<Vector2> _swings;

    /// <param name="swing">Where swing number so-and-so goes, as a part of the strength, before it is weakened.</param>
    private Wobble(float seconds, float swingsPerSecond, Func<int, Vector2> swing)
    {
        var count = Math.Max(2, (int)(seconds * swingsPerSecond));
        var turns = Enumerable.Range(0, count).Select(index => new Keyframe<Vector2>(
            (index + 0.5f) / (count + 0.5f), swing(index) * (count - index) / count,
            index == 0 ? Ease.OutSine : Ease.InOutSine));
        _swings = new Keyframes<Vector2>([new(0, Vector2.Zero), .. turns, new(1, Vector2.Zero, Ease.InOutSine)]);
        Seconds = seconds;
    }

    public float Seconds { get; }

    /// <summary>Out to the full strength, then to and fro.</summary>
    /// <param name="elasticity">How far it swings to the other side: from 0, not at all, to 1.</param>
    public static Wobble Punch(float seconds, float swingsPerSecond = 10, float elasticity = 1) =>
        new(seconds, swingsPerSecond, index => new Vector2(index % 2 == 0 ? 1 : -elasticity));

    /// <summary>Shakes in random directions.</summary>
    /// <param name="randomness">By how many degrees a swing may miss the opposite of the one before.</param>
    public static Wobble Shake(float seconds, float swingsPerSecond = 10, float randomness = 90)
    {
        var degrees = Dice.Range(0f, 360f);
        return new Wobble(seconds, swingsPerSecond, _ =>
        {
            degrees += 180 + Dice.Range(-randomness, randomness);
            return new Vector2(float.CosPi(degrees / 180), float.SinPi(degrees / 180));
        });
    }

    internal Vector2 Around(Vector2 rest, Vector2 strength, float t) => rest + strength * _swings.Evaluate(t);

    internal float Around(float rest, float strength, float t) => rest + strength * _swings.Evaluate(t).X;
}
