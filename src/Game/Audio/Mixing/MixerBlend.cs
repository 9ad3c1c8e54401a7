namespace Game.Audio;

/// <summary>Offsets that a screen puts on the mixer's levels while it is open. Those of several blends add up.</summary>
public sealed class MixerBlend : DataAsset
{
    /// <summary>Whether it was last added or removed.</summary>
    public bool active;

    [Authored] public ParamBlend?[] parameterBlends = [];

    [Authored]
    public sealed class ParamBlend
    {
        public MixerVolumeParameter? param;
        public float decibalEffect;
    }
}
