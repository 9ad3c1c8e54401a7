using Engine.Drawing;

namespace Game.Ui;

/// <summary>Curve animations that play together. Of two that drive one property, the later has the last word.</summary>
public sealed class CurveSequence : DataAsset
{
    [Authored] public BaseCurveAnimation?[] animations = [];

    /// <summary>The seconds until the last key of all its animations. Those that repeat go on after it.</summary>
    public float Duration => animations.Max(animation => animation?.CurveTotalDuration) ?? 0;

    public bool IsPlaying(float time)
    {
        foreach (var animation in animations)
        {
            if (animation?.EvaluateState(time) == CurvePlayState.Playing)
                return true;
        }
        return false;
    }

    /// <summary>Writes into <paramref name="target"/> what the sequence makes of <paramref name="source"/> by then.</summary>
    public void PlaySequence(Material target, Material source, float time, int id)
    {
        foreach (var animation in animations)
            animation?.ApplyTargetToMaterial(target, source, time, id);
    }
}
