using Engine.Sound;

namespace Game.Audio;

/// <summary>How a placed sound gets fainter. A distance of 1 reaches from the middle of the screen to its side.</summary>
public readonly record struct Falloff(float MaxDistance, float MinDistance, Rolloff Rolloff);
