namespace Game.IdleScreen;

public enum UpdateFrequency { low, med, high }

/// <summary>A part of a generator's row, and how often it changes.</summary>
[Authored]
public sealed class FrequencyGroup
{
    [Authored(Required = true)] public Transform transform = null!;
    [Authored] public UpdateFrequency updateFrequency;
}
