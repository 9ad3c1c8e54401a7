using System.Collections;
using Engine.Skeletons;
using Game.Ui;

namespace Game.Collection;

/// <summary>A character of the guild: moves at the pace of a cartoon, and plays effects of lantern light.</summary>
public sealed class AgentSkeletonAnimation : SkeletonView
{
    public const int playbackFPS = 12;

    [Authored] public CurveSequenceJukebox? fadeIn;
    [Authored] public CurveSequenceJukebox? fadeInAndStay;
    [Authored] public CurveSequenceJukebox? flicker;
    [Authored] public CurveSequenceJukebox? constant;
    [Authored] public CurveSequenceJukebox? constantDistort;
    [Authored] public CurveSequenceJukebox? fadeOut;
    [Authored] public CurveSequenceJukebox? fadeOutAndStay;
    [Authored] public CurveSequenceJukebox? levelUp;
    [Authored] public CurveSequenceJukebox? greyOut;
    [Authored] public CurveSequenceJukebox? greyOutFadeIn;

    private float _sinceUpdate;

    /// <summary>The effect that a hidden character waits for. A deactivation ends the wait.</summary>
    private HologramAnimationType? _awaited;

    private CurveSpineAnimator? CurveAnimator => field ??= Owner.Get<CurveSpineAnimator>();

    /// <summary>An effect takes the place of the one that is playing, and shows a character that was hidden.</summary>
    /// <returns>How long it takes, in seconds.</returns>
    public float PlayCurveAnimation(HologramAnimationType type)
    {
        _awaited = null;
        switch (type)
        {
            case HologramAnimationType.None:
                return 0;
            case HologramAnimationType.Stop:
                StopAllCurveAnimation();
                return 0;
            default:
                Visible = type != HologramAnimationType.Hide;
                return PlayCurveAnimation(JukeboxOf(type)?.GetRandomSequence());
        }
    }

    /// <summary>A hidden character stays hidden.</summary>
    public float PlayCurveAnimation(CurveSequence? sequence) => CurveAnimator?.PlaySequence(sequence) ?? 0;

    public void StopAllCurveAnimation()
    {
        _awaited = null;
        CurveAnimator?.Stop();
    }

    public Routine PlayCurveAnimationAfterDelay(float delay, HologramAnimationType type, bool hideBeforeAnimate)
    {
        return StartRoutine(Steps());

        IEnumerator Steps()
        {
            if (hideBeforeAnimate)
            {
                PlayCurveAnimation(HologramAnimationType.Hide);
                _awaited = type;
            }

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

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (_awaited is { } type)
            PlayCurveAnimation(type);
    }

    protected override void OnFrame()
    {
        _sinceUpdate += Time.Delta;
        if (_sinceUpdate < 1f / playbackFPS)
            return;

        Advance(_sinceUpdate);
        _sinceUpdate = 0;
    }

    private CurveSequenceJukebox? JukeboxOf(HologramAnimationType type) => type switch
    {
        HologramAnimationType.HologramFadeIn => fadeIn,
        HologramAnimationType.HologramFadeInAndStay => fadeInAndStay,
        HologramAnimationType.HologramFlicker => flicker,
        HologramAnimationType.HologramConstant => constant,
        HologramAnimationType.HologramConstantDistort => constantDistort,
        HologramAnimationType.HologramFadeOut => fadeOut,
        HologramAnimationType.HologramFadeOutAndStay => fadeOutAndStay,
        HologramAnimationType.LevelUp => levelUp,
        HologramAnimationType.GreyOut => greyOut,
        HologramAnimationType.GreyOutFadeIn => greyOutFadeIn,
        _ => null,
    };
}
