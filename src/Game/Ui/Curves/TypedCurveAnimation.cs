/*
 * Blends one material property per animation, with the type of the property deciding how it is
 * read, mixed and written. The base class calls Blend only for renderers with the matching ID,
 * passing the curve's value as the weight. Each call starts again from the source material, so
 * nothing adds up from frame to frame and weight 0 gives the source's value back.
 */
using Engine.Drawing;

namespace Game.Ui;

public abstract class TypedCurveAnimation<T> : BaseCurveAnimation where T : struct
{
    /// <summary>The property's value at weight 1.</summary>
    [Authored] public T TargetValue;
}

/// <summary>The only kind whose curve may overshoot.</summary>
public sealed class FloatCurveAnimation : TypedCurveAnimation<float>
{
    protected override void Blend(Material target, Material source, float weight) =>
        target.SetFloat(PropertyName, float.Lerp(source.GetFloat(PropertyName), TargetValue, weight));
}

public sealed class ColorCurveAnimation : TypedCurveAnimation<Color>
{
    protected override void Blend(Material target, Material source, float weight) =>
        target.SetColor(PropertyName, Color.Lerp(source.GetColor(PropertyName), TargetValue, Math.Clamp(weight, 0, 1)));
}

public sealed class VectorCurveAnimation : TypedCurveAnimation<Vector4>
{
    protected override void Blend(Material target, Material source, float weight) =>
        target.SetVector(PropertyName, Vector4.Lerp(source.GetVector(PropertyName), TargetValue, Math.Clamp(weight, 0, 1)));
}

/// <summary>A number that also switches the keyword of its name in capitals: on at 1, off at 0.</summary>
public sealed class KeywordCurveAnimation : TypedCurveAnimation<float>
{
    private string Keyword => field ??= PropertyName.ToUpperInvariant();

    protected override void Blend(Material target, Material source, float weight)
    {
        var value = float.Lerp(source.GetFloat(PropertyName), TargetValue, Math.Clamp(weight, 0, 1));
        target.SetFloat(PropertyName, value);
        // Strictly between 0 and 1 the keyword stays as it was: going from 0 to 1, weight 0.5
        // changes only the number.
        if (value is >= 1 or <= 0)
            target.SetKeyword(Keyword, value >= 1);
    }
}
