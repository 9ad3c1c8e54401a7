namespace Engine.Animation;

/// <summary>A value at a time.</summary>
/// <param name="Ease">Of the way from the key before to this one.</param>
/// <param name="InSlope">For numbers: the change per second on arriving. Without one, that of the straight line.</param>
/// <param name="OutSlope">The same on leaving.</param>
public readonly record struct Keyframe<T>(
    float Time, T Value, Ease Ease = Ease.Linear, float? InSlope = null, float? OutSlope = null);
