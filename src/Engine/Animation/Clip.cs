using Engine.Authoring;

namespace Engine.Animation;

/// <summary>
/// Keyframes for properties of an object and of those below it. It is a file of its own or is written in place, and is shared by
/// all who play it: each has a <see cref="Playback"/> of its own.
/// </summary>
public sealed class Clip : DataAsset
{
    /// <summary>A clip that is a file is named after it.</summary>
    [Authored] public new string Name { get => base.Name; init => base.Name = value; }

    /// <summary>The length in seconds. If unset, the clip ends with its last key or event.</summary>
    [Authored] public float? Length { get; init; }

    [Authored] public bool Loop { get; init; }

    [Authored] public Track[] Tracks { get; init; } = [];

    [Authored] public ClipEvent[] Events { get; init; } = [];
}

/// <summary>A moment of a clip that code wants to hear of.</summary>
[Authored]
public sealed record ClipEvent
{
    public float Time { get; init; }

    public string Name { get; init; } = "";

    public string Argument { get; init; } = "";
}
