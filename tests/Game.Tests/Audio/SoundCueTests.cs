/*
 * Drives animators through three states and watches which of two sounds is playing. Only "once"
 * carries a cue: _there sounds when that state ends, and _back when the following one does. The
 * animators share one _states object, and the Play helper starts a state and then runs the game,
 * so the seconds in a test add up.
 */
using Engine;
using Engine.Animation;
using Game.Audio;
using Game.Ui;

namespace Game.Tests.Audio;

/// <summary>The sounds in the states of an animator.</summary>
public sealed class SoundCueTests : AudioTest
{
    private readonly SoundFX _there, _back;
    private readonly UIAnimationStateMachineData _states = new();

    public SoundCueTests()
    {
        (_there, _back) = (Sound("lamp_lit"), Sound("reward_1"));
        _states.SetStates(
            new("once") { soundAnimation = new() { soundAnimations = [new(_there, _back, Curve.Linear)] } },
            new("quiet", 0.5f),
            new("other", 0.5f));
    }

    private (bool There, bool Back) Playing => (_there.isPlaying, _back.isPlaying);

    [Fact]
    public void A_cue_sounds_at_the_end_of_its_state_and_answers_at_the_end_of_the_next()
    {
        var animator = Animator();
        // After 0.9 s "once" has not ended, after 1.1 s it has. "quiet" lasts 0.5 s, so 0.4 s is
        // too early for the answer and 0.6 s is late enough.
        Play(animator, "once", seconds: 0.9);
        Assert.Equal((false, false), Playing);
        Host.Run(0.2);
        Assert.Equal((true, false), Playing);
        Assert.Single(Sources);

        Play(animator, "quiet", seconds: 0.4);
        Assert.False(_back.isPlaying);
        Host.Run(0.2);
        Assert.True(_back.isPlaying);
    }

    [Fact]
    public void A_cue_that_is_running_out_is_dropped_by_a_third_state()
    {
        var animator = Animator();
        Play(animator, "once", seconds: 0.5);
        Play(animator, "quiet", seconds: 0.2);
        Play(animator, "other", seconds: 0.6);
        Assert.Equal((false, false), Playing);
    }

    [Fact]
    public void A_cue_that_runs_out_in_one_animator_still_plays_forwards_in_another()
    {
        var first = Animator();
        Play(first, "once", seconds: 0.5);
        // No frame runs between these two calls, so the cue is still running out when "other"
        // drops it. The data is shared, so any progress kept there would spoil the cue of the
        // second animator.
        first.Play("quiet");
        first.Play("other");

        Play(Animator(), "once", seconds: 1.1);
        Assert.Equal((true, false), Playing);
    }

    private UIAnimator Animator() => new SceneObject("Animated").Add(new UIAnimator { stateMachineData = _states });

    private void Play(UIAnimator animator, string state, double seconds)
    {
        animator.Play(state);
        Host.Run(seconds);
    }
}
