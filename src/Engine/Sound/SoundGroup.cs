using Engine.Authoring;

namespace Engine.Sound;

/// <summary>
/// One fader of a <see cref="Mixer"/>. It acts on the sources that are routed to it, and on the groups below it.
/// </summary>
public sealed class SoundGroup
{
    private const float Loudest = 20;

    private float _gain = 1;

    [Authored(Required = true)] public string Name { get; set; } = "";

    /// <summary>The name under which the mixer exposes its level, if it does.</summary>
    [Authored] public string? Parameter { get; set; }

    /// <summary>The level in decibels.</summary>
    [Authored]
    public float Level
    {
        get;
        set
        {
            field = value.Within(Decibels.Silence, Loudest);
            _gain = Decibels.ToGain(field);
        }
    }

    [Authored] public SoundGroup[] Groups { get; set; } = [];

    public SoundGroup? Parent { get; internal set; }

    /// <summary>What it and the groups above it make of a sound's amplitude.</summary>
    public float Gain => _gain * (Parent?.Gain ?? 1);

    public override string ToString() => Name;
}
