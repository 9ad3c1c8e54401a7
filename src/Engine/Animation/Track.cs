using Engine.Authoring;

namespace Engine.Animation;

/// <summary>The keys of one property in a <see cref="Clip"/>.</summary>
public sealed class Track
{
    private object? _read;

    /// <summary>The path from the animated object downwards; empty for that object itself.</summary>
    [Authored] public string Object { get; init; } = "";

    /// <summary>The property to set, named as <see cref="AnimatedProperty"/> reads it.</summary>
    [Authored(Required = true)] public string Property { get; init; } = "";

    /// <summary>
    /// The keys, written as <see cref="Keyframes{T}"/> reads them. They stay text until the property says of what type they
    /// are.
    /// </summary>
    [Authored(Required = true)] public string Keys { get; init; } = "";

    internal Keyframes<T> KeysAs<T>() => _read as Keyframes<T> ?? (Keyframes<T>)(_read = Read<T>());

    private object Read<T>() => typeof(T) == typeof(float) ? Curve.Parse(Keys) : new Keyframes<T>(Keyframes<T>.ReadKeys(Keys));
}
