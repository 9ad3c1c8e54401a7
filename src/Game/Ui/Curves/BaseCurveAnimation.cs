using Engine.Animation;
using Engine.Drawing;

namespace Game.Ui;

/// <summary>
/// What a curve animation does after its last key. Only <see cref="Once"/> ends, and gives the property its own value back.
/// </summary>
public enum CurvePlayMode { Once, ClampForever, Loop, PingPong }

public enum CurvePlayState { Playing, Stopped }

/// <summary>Draws one property of a material from its own value towards another, by as much as a curve says.</summary>
public abstract class BaseCurveAnimation : DataAsset, IComparable<BaseCurveAnimation>
{
    /// <summary>The <see cref="ManagedRenderer.MapTargetID"/> of the renderers that it moves.</summary>
    [Authored] public int rendererMapID;

    [Authored] public float StartTime;
    [Authored] public CurvePlayMode PlayMode;

    /// <summary>The weight, over seconds from the start time.</summary>
    [Authored] public Curve Curve = Curve.Linear;

    [Authored(Required = true)] public string PropertyName = "";

    public float CurveDuration => Curve.Last.Time;

    public float CurveTotalDuration => StartTime + CurveDuration;

    public float CurveStartValue => Curve.First.Value;

    public float CurveFinalValue => Curve.Last.Value;

    public int CompareTo(BaseCurveAnimation? other) => other is null ? 1 : StartTime.CompareTo(other.StartTime);

    public float EvaluateCurve(float time)
    {
        var (local, length) = (time - StartTime, CurveDuration);
        return PlayMode switch
        {
            _ when local < 0 => CurveStartValue,
            CurvePlayMode.Once when local > length => 0,
            CurvePlayMode.Loop when length > 0 => Curve.Evaluate(local % length),
            CurvePlayMode.PingPong when length > 0 => Curve.Evaluate(length - Math.Abs(local % (2 * length) - length)),
            _ => local > length ? CurveFinalValue : Curve.Evaluate(local),
        };
    }

    public CurvePlayState EvaluateState(float time) =>
        time < CurveTotalDuration || PlayMode != CurvePlayMode.Once ? CurvePlayState.Playing : CurvePlayState.Stopped;

    public void ApplyTargetToMaterial(Material target, Material source, float time, int id)
    {
        if (id == rendererMapID)
            Blend(target, source, EvaluateCurve(time));
    }

    protected abstract void Blend(Material target, Material source, float weight);
}
