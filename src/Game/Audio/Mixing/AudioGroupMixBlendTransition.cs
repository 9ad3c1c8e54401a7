namespace Game.Audio;

/// <summary>The blend that a panel adds as it opens and removes as it closes.</summary>
[Authored]
public sealed class AudioGroupMixBlendTransition
{
    public bool enabled;
    public MixerBlend? mixerBlend;

    /// <summary>Seconds, in both directions.</summary>
    public float fadeInTime = 0.1f;
}
