using System.Collections;
using Engine.Sound;
using Engine.Tweening;

namespace Game.Audio;

/// <summary>
/// A sound as the game plays it: interchangeable clips, how much they vary, and how thickly they may come. All who use the asset
/// share its limits. Playing answers with the source, or with null if a limit refused it or there is no audio manager.
/// </summary>
public sealed class SoundFX : DataAsset
{
    [Authored] public List<SoundClip?> clips = [];
    [Authored(Required = true)] public MixerGroup group = null!;
    [Authored] public float pitchMin = 1, pitchMax = 1;
    [Authored] public float volumeMin = 1, volumeMax = 1;
    [Authored] public float delayMin, delayMax;
    [Authored] public bool loop;

    /// <summary>How long it takes to fade away when it is stopped, in seconds. It no longer counts as playing by then.</summary>
    [Authored] public float release;

    /// <summary>How much its place matters, from 0, not at all, to 1.</summary>
    [Authored] public float spatialBlend;

    [Authored] public Rolloff rollOff;

    /// <inheritdoc cref="Falloff"/>
    [Authored] public float minDistance = 1, maxDistance = 40;

    /// <summary>0 is no limit.</summary>
    [Authored] public int maxConcurrentSounds;

    /// <summary>The least time between two starts, in seconds of game time.</summary>
    [Authored] public float minInterval;

    /// <summary>
    /// Background music goes on where it was stopped. Played again while it still fades away, it plays on without a break: so one
    /// piece accompanies the player from screen to screen.
    /// </summary>
    [Authored] public bool IsBGMusic;

    private readonly List<SourceClipPair> _activeSources = [];
    private LastPlayedMusic? _lastPlayedMusic;
    private Tween? _fadeOut;
    private double _lastPlayTime = float.MinValue;
    private int _lastIndex = -1;

    public bool isPlaying => CountLiveSources() > 0;

    private Falloff Falloff => new(maxDistance, minDistance, rollOff);

    /// <param name="delay">In seconds; at 0, the asset's own range applies.</param>
    public SoundSource? PlayOnce(float volume = 1, float pan = 0, float delay = 0) => Draw(volume, delay) is { } take
        ? TakeBack(take.Clip) ?? Track(take.Sources.Play(take.Delay, take.Clip, group, take.Pitch, take.Volume, pan, loop))
        : null;

    public SoundSource? PlayOnce(Vector2 worldPos, float volume = 1, float delay = 0) => Draw(volume, delay) is { } take
        ? Track(take.Sources.Play(take.Delay, take.Clip, worldPos, group, Falloff, take.Pitch, take.Volume, loop, spatialBlend))
        : null;

    /// <summary>The sound follows the object, and ends if that is switched off or destroyed.</summary>
    public SoundSource? PlayAttached(Transform parent, float volume = 1, float pan = 0, float delay = 0) =>
        Draw(volume, delay) is { } take
            ? Track(take.Sources.PlayAttached(
                parent, take.Clip, group, take.Delay, take.Pitch, take.Volume, pan, loop, Falloff, spatialBlend))
            : null;

    public void Stop()
    {
        foreach (var pair in _activeSources)
        {
            if (!pair.IsLive)
                continue;
            if (IsBGMusic)
                FadeOut(pair);
            else
                pair.source.Stop();
        }
        _activeSources.Clear();
    }

    /// <summary>Waits a frame, so that it also forgets the position of a <see cref="Stop"/> later in this one.</summary>
    public IEnumerator ResetLastPlayedMusic()
    {
        yield return null;
        _lastPlayedMusic = null;
    }

    /// <summary>Resets it to a sound that has never been played.</summary>
    internal void Reset()
    {
        Stop();
        _lastPlayedMusic = null;
        _lastPlayTime = float.MinValue;
        _lastIndex = -1;
    }

    protected override void OnUnloaded() => Stop();

    private int CountLiveSources()
    {
        _activeSources.RemoveAll(static pair => !pair.IsLive);
        return _activeSources.Count;
    }

    private Take? Draw(float volume, float delay)
    {
        var isCrowded = CountLiveSources() >= maxConcurrentSounds && maxConcurrentSounds > 0;
        var isTooSoon = minInterval > 0 && Time.SinceStart < _lastPlayTime + minInterval;
        if (isCrowded || isTooSoon || ServiceManager.Find<AudioManager>() is not { } audio)
            return null;

        audio.PlayedSounds.Add(this);
        _lastPlayTime = Time.SinceStart;
        if (clips.Count == 0)
        {
            Log.Error("No clips in soundFX!", this);
            return null;
        }

        _lastIndex = Dice.Another(clips.Count, _lastIndex);
        return new Take(audio.audioSourceManager, clips[_lastIndex], Dice.Range(pitchMin, pitchMax),
            Dice.Range(volumeMin, volumeMax) * volume, delay != 0 ? delay : Dice.Range(delayMin, delayMax));
    }

    private void FadeOut(SourceClipPair music)
    {
        var source = music.source;
        _lastPlayedMusic = new LastPlayedMusic(music.clip, source.Position);
        _fadeOut = Tween.To(() => source.Volume, volume => source.Volume = volume, 0, release)
            .InRealTime().For(source).WhenDone(source.Stop);
    }

    /// <summary>Has background music that still fades away play on. Null if there is none.</summary>
    private SoundSource? TakeBack(SoundClip? clip)
    {
        if (_lastPlayedMusic is null || _fadeOut is not { IsPlaying: true, Target: SoundSource source } || source.Clip != clip)
            return null;

        // That also puts the volume back.
        _fadeOut.Rewind();
        _lastPlayedMusic = null;
        return Track(source);
    }

    private SoundSource? Track(SoundSource? source)
    {
        if (source?.Clip is not { } clip)
            return null;

        if (IsBGMusic && _lastPlayedMusic?.clip.Name == clip.Name)
            (source.Position, _lastPlayedMusic) = (_lastPlayedMusic.time, null);
        source.Release = release;
        _activeSources.Add(new SourceClipPair(source, clip));
        return source;
    }

    /// <summary>A pooled source, and the clip by which to tell that it has not been handed to somebody else since.</summary>
    public readonly record struct SourceClipPair(SoundSource source, SoundClip clip)
    {
        public bool IsLive => source.IsAlive() && source.IsPlaying && source.Clip == clip;
    }

    private readonly record struct Take(AudioSourceManager Sources, SoundClip? Clip, float Pitch, float Volume, float Delay);
}
