using Engine.Animation;
using Game.Audio;

namespace Game.Ui;

/// <summary>A cue: its sound starts where the curve is at 1, and stops where it is at 0.</summary>
public sealed class SoundAnimation : FloatTweenData
{
    // About one frame of a state that lasts a second.
    private const float Tolerance = 0.017f;

    [Authored] public SoundFX? forwardSoundFX;

    /// <summary>The sound for the way back of a ping-pong, and for when the state has been left.</summary>
    [Authored] public SoundFX? backwardSoundFX;

    /// <summary>Set once its state has been left: it then runs out along this curve.</summary>
    public Curve? overrideCurve;

    public SoundAnimation() { }

    public SoundAnimation(SoundFX? forward, SoundFX? backward, Curve curve)
    {
        forwardSoundFX = forward;
        backwardSoundFX = backward;
        this.curve = curve;
    }

    public bool isReversing => overrideCurve is not null;

    public void ApplyAnimation(float animationPercent, bool backwards)
    {
        var level = (overrideCurve ?? curve).Evaluate(animationPercent);
        if (Math.Abs(level) <= Tolerance)
            TryStopSoundFX(backwards ? backwardSoundFX : forwardSoundFX);
        else if (Math.Abs(level - 1) <= Tolerance)
            TryPlaySoundFX(backwards || isReversing ? backwardSoundFX : forwardSoundFX);
    }

    public void StopAll()
    {
        forwardSoundFX?.Stop();
        backwardSoundFX?.Stop();
    }

    private static void TryPlaySoundFX(SoundFX? sound)
    {
        if (sound is { clips: [_, ..], isPlaying: false })
            sound.PlayOnce();
    }

    private static void TryStopSoundFX(SoundFX? sound)
    {
        if (sound is { loop: false, isPlaying: true })
            sound.Stop();
    }
}
