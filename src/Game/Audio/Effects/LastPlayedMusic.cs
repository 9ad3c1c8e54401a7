using Engine.Sound;

namespace Game.Audio;

/// <summary>
/// Where background music was stopped, in seconds of its clip, on which source it fades away, and from which volume.
/// </summary>
public sealed record LastPlayedMusic(SoundClip clip, float time, SoundSource source, float volume);
