using Engine.Authoring;

namespace Engine.Skeletons;

/// <summary>How some parts of one skeleton take animations that were made for another.</summary>
public sealed record PartFit
{
    [Authored(Required = true)] public string[] Parts { get; init; } = [];

    /// <summary>How much of each movement they make.</summary>
    [Authored] public float Share { get; init; } = 1;

    /// <summary>
    /// The parts hang straight down from their pivot, however what carries them is turned, and make no movement of their own.
    /// </summary>
    [Authored] public bool Dangles { get; init; }
}
