using Engine.Sound;
using Engine.Tweening;
using Game.Audio;

namespace Game.Live;

/// <summary>Plays one looping sound at a time, and fades it in and out.</summary>
public sealed class AudioTrackManager
{
    private SoundFX? _trackFX;
    private SoundSource? _trackSource;

    public bool IsPlaying(SoundFX? sound) => sound is not null && sound == _trackFX && PlayingSource is not null;

    private SoundSource? PlayingSource => _trackSource is { IsPlaying: true } source && source.IsAlive() ? source : null;

    /// <returns>False without a sound, and if it is playing already.</returns>
    public bool StartSoundFX(SoundFX? sound)
    {
        if (sound is null || IsPlaying(sound))
            return false;

        _trackFX = sound;
        _trackSource = sound.PlayOnce();
        return true;
    }

    public void FadeInSoundFX(SoundFX? sound, float targetVolume, float fadeDuration)
    {
        if (!StartSoundFX(sound) || _trackSource is not { } source)
            return;

        source.Volume = 0;
        FadeTo(source, targetVolume, fadeDuration);
    }

    /// <summary>Lets go of the track at once, so that another can fade in meanwhile.</summary>
    public void FadeOutSoundFX(float fadeDuration)
    {
        if (Release() is { } source)
            FadeTo(source, 0, fadeDuration).WhenDone(source.Stop);
    }

    public void StopAudioTrack() => Release()?.Stop();

    private static Tween FadeTo(SoundSource source, float volume, float seconds) =>
        Tween.To(() => source.Volume, now => source.Volume = now, volume, seconds).For(source);

    private SoundSource? Release()
    {
        var source = PlayingSource;
        if (source is not null)
            Tween.StopAll(source);

        _trackFX = null;
        _trackSource = null;
        return source;
    }
}
