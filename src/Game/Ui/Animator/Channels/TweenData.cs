/*
 * Gives the generic tween concrete value types; only the boolean one changes how it evaluates.
 */
namespace Game.Ui;

public class FloatTweenData : AbstractTweenData<float>;

public sealed class ColorTweenData : AbstractTweenData<Color>;

public sealed class Vector2TweenData : AbstractTweenData<Vector2>;

public sealed class Vector3TweenData : AbstractTweenData<Vector3>;

public sealed class Vector4TweenData : AbstractTweenData<Vector4>;

/// <summary>True wherever its curve is above zero.</summary>
public class BooleanTweenData : AbstractTweenData<bool>
{
    /// <summary>
    /// Start and end play no part; a curve value of exactly 0 gives false.
    /// </summary>
    public override bool Evaluate(float t) => curve.Evaluate(t) > 0;
}
