namespace Engine.Animation;

/// <summary>
/// The shapes of the eases. Only the "in" of a family is written down: "out" is its mirror image, "in-out" half of each.
/// </summary>
public static class Easing
{
    /// <summary>Swings a tenth beyond the end.</summary>
    private const float Overshoot = 1.70158f;

    private const float ElasticPeriod = 0.3f;

    /// <summary>How much of the change is done at <paramref name="t"/>: exactly 0 up to 0, exactly 1 from 1 on.</summary>
    public static float At(this Ease ease, float t)
    {
        if (t >= 1)
            return 1;
        if (t <= 0 || ease == Ease.Step)
            return 0;
        if (ease == Ease.Linear)
            return t;

        var kind = (ease - Ease.InSine) % 3;
        var family = ease - kind;
        return kind switch
        {
            0 => In(family, t),
            1 => 1 - In(family, 1 - t),
            _ => t < 0.5f ? In(family, 2 * t) / 2 : 1 - In(family, 2 - 2 * t) / 2,
        };
    }

    private static float In(Ease family, float t) => family switch
    {
        Ease.InSine => 1 - float.CosPi(t / 2),
        Ease.InQuad => t * t,
        Ease.InCubic => t * t * t,
        Ease.InQuart => t * t * t * t,
        Ease.InQuint => t * t * t * t * t,
        Ease.InExpo => Swell(t),
        Ease.InCirc => 1 - MathF.Sqrt(1 - t * t),
        Ease.InBack => t * t * (t + Overshoot * (t - 1)),
        Ease.InElastic => Swell(t) * float.CosPi(2 * (1 - t) / ElasticPeriod),
        _ => Bounce(1 - t),
    };

    /// <summary>Doubles ten times on its way from 0 to 1.</summary>
    private static float Swell(float t) => (float.Exp2(10 * t) - 1) / 1023;

    /// <summary>The height of a ball dropped from 1, which keeps half its speed at each of three bounces.</summary>
    private static float Bounce(float t)
    {
        // In units of the first fall; a hop with speed v takes 2v of them and is v² high.
        var fromTop = t * 2.75f;
        var speed = 1f;
        for (; fromTop > speed && speed > 0.125f; speed /= 2)
            fromTop -= speed * 1.5f;
        return speed * speed - fromTop * fromTop;
    }
}
