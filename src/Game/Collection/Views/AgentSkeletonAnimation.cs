using System.Collections;
using Engine;
using Engine.Skeletons;

namespace Game.Collection;

/// <summary>A character of the guild: moves at the pace of a cartoon, and plays effects of lantern light.</summary>
public sealed class AgentSkeletonAnimation : SkeletonView
{
    public const int playbackFPS = 12;

    private float _sinceUpdate;

    /// <returns>How long the effect takes, in seconds.</returns>
    public float PlayCurveAnimation(HologramAnimationType type)
    {
        if (type is not (HologramAnimationType.None or HologramAnimationType.Stop))
            Visible = type != HologramAnimationType.Hide;
        return 0;
    }

    public void StopAllCurveAnimation() => PlayCurveAnimation(HologramAnimationType.Stop);

    public Routine PlayCurveAnimationAfterDelay(float delay, HologramAnimationType type, bool hideBeforeAnimate)
    {
        return StartRoutine(Steps());

        IEnumerator Steps()
        {
            if (hideBeforeAnimate)
                PlayCurveAnimation(HologramAnimationType.Hide);
            yield return Wait.Seconds(delay);
            PlayCurveAnimation(type);
        }
    }

    public Routine PlayCurveAnimationThenHide(HologramAnimationType type)
    {
        return StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Seconds(PlayCurveAnimation(type));
            PlayCurveAnimation(HologramAnimationType.Hide);
        }
    }

    protected override void OnFrame()
    {
        _sinceUpdate += Time.Delta;
        if (_sinceUpdate < 1f / playbackFPS)
            return;

        Advance(_sinceUpdate);
        _sinceUpdate = 0;
    }
}
