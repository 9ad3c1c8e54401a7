using Engine.Sound;

namespace Game.Audio;

/// <summary>Where background music was stopped, in seconds of its clip.</summary>
public sealed record LastPlayedMusic(SoundClip clip, float time);
