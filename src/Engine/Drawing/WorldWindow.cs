namespace Engine.Drawing;

/// <summary>
/// An opening through which one part of a <see cref="WorldLayer"/> is seen, so that neighbours never bleed into each other.
/// Disabled, it shows nothing, and what is in it goes on running.
/// </summary>
public sealed class WorldWindow : Mask;
