using Game.Audio;

namespace Game.Live;

/// <summary>The boss fight of one stage: where it takes place, how long it lasts, and its waves in order.</summary>
public sealed class ShootoutConfig : DataAsset
{
    [Authored(Required = true)] public PlayerConfig player = null!;
    [Authored(Required = true)] public ShootingGallery gallery = null!;
    [Authored(Required = true)] public OpForConfig opFor = null!;

    /// <summary>Seconds of play.</summary>
    [Authored] public float shootoutDuration = 35;

    /// <summary>Seconds between the end of play and the result.</summary>
    [Authored] public float gameOverCooldown = 1.5f;

    /// <summary>The key of the line under the countdown.</summary>
    [Authored] public string hint = "BossFightHint";

    [Authored] public SoundFX? shootoutMusic;
    [Authored] public SoundFX? shootoutCompleteMusic;
    [Authored] public WaveSetup[] waves = [];
}

/// <summary>One wave of a fight, and what this fight changes about it.</summary>
public sealed class WaveSetup
{
    [Authored(Required = true)] public WaveConfig config = null!;

    /// <summary>Scales the hit points of the wave's enemies, and so also what they score.</summary>
    [Authored] public float hpMultiplier = 1;

    /// <summary>Replaces the running music when the wave starts.</summary>
    [Authored] public SoundFX? overrideMusic;

    /// <summary>Replaces the fight's roster of enemies in this wave.</summary>
    [Authored] public OpForConfig? overrideOpFor;
}
