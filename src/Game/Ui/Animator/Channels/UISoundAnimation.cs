using Engine.Animation;

namespace Game.Ui;

/// <summary>
/// The sounds of a state. An animator has copies of them, and keeps those of the state before until they run out.
/// </summary>
public sealed class UISoundAnimation
{
    public bool isEnabled;

    [Authored] public List<SoundAnimation> soundAnimations = [];

    /// <param name="nextState">Null for the default state.</param>
    public void UpdateTo(UISoundAnimation? nextState, Curve backoff)
    {
        DisableReversingChannels();
        foreach (var cue in soundAnimations)
            cue.overrideCurve = backoff;

        if (nextState is { isEnabled: true })
        {
            soundAnimations.InsertRange(0, nextState.soundAnimations.Select(
                static cue => new SoundAnimation(cue.forwardSoundFX, cue.backwardSoundFX, cue.curve)));
        }
        isEnabled = soundAnimations.Count > 0;
    }

    public void ApplyAnimation(float animationPercent, bool backwards)
    {
        foreach (var cue in soundAnimations)
            cue.ApplyAnimation(animationPercent, backwards);
    }

    /// <summary>Drops the cues of the state before.</summary>
    public void DisableReversingChannels()
    {
        soundAnimations.RemoveAll(static cue => cue.isReversing);
        isEnabled = soundAnimations.Count > 0;
    }

    public void StopAll() => soundAnimations.ForEach(static cue => cue.StopAll());
}
