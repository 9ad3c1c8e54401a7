using Engine.Sound;

namespace Game.Audio;

/// <summary>One level that the mixer exposes, in decibels: as authored, as the player set it, and as screens shade it.</summary>
public sealed class MixerVolumeParameter : DataAsset
{
    /// <summary>The name of the level in the mixer, and the stem of its two preferences.</summary>
    [Authored] public string exposedParameter = "";

    public bool enabled = true;

    /// <summary>Both the default of the player's level and its ceiling.</summary>
    [Authored] public float startValue;

    public float userValue;

    /// <summary><see cref="startValue"/> plus the offsets of the blends that are applied.</summary>
    public float targetValue;

    public float offValue = Decibels.Silence;

    public float BestValue => Math.Min(userValue, startValue);

    /// <summary><see cref="BestValue"/> as a gain from 0 to 1.</summary>
    public float NormalizedValue => Math.Min(1, Decibels.ToGain(BestValue));

    private string State => enabled ? "enabled" : "disabled";

    public override string ToString() => FormattableString.Invariant(
        $"Mixer: {State}; start {startValue}; user {userValue}; target {targetValue}; off {offValue}");

    internal static string VolumeKey(string exposedParameter) => exposedParameter + "_v";

    internal static string EnabledKey(string exposedParameter) => exposedParameter + "_e";
}
