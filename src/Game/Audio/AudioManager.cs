using System.Collections;
using Engine.Sound;
using Game.Bundles;

namespace Game.Audio;

/// <summary>
/// The game's sound: the levels of the mixer, the pool of sources and the music player. It outlives scene loads and restarts,
/// so the one that a restart brings along gives way to the first.
/// </summary>
public sealed class AudioManager : SceneLoadedServiceResolver<AudioManager>, IDisposable
{
    [Authored] public AudioGroupManager audioGroupManager = new();
    [Authored] public AudioSourceManager audioSourceManager = new();
    [Authored] public DynamicMusic dynamicMusic = new();

    private bool _assetBundleManagerReady;

    /// <summary>The shared assets that have been played, and so have something to forget at a restart.</summary>
    internal HashSet<SoundFX> PlayedSounds { get; } = [];

    /// <param name="setJukebox">Whether other songs follow this one; without a value, that stays as it is.</param>
    public void LoadAndPlaySong(AssetBundleReference song, float timeToStopCurrentSong, bool? setJukebox = null) =>
        StartRoutine(LoadAndPlay(song, timeToStopCurrentSong, setJukebox));

    /// <summary>The game restarts: all falls silent and begins anew. The old mixer serves until the new one is loaded.</summary>
    public void Dispose()
    {
        _assetBundleManagerReady = false;
        StopAllRoutines();
        dynamicMusic.Reset();
        audioSourceManager.StopAll();
        foreach (var sound in PlayedSounds)
            sound.Reset();
        PlayedSounds.Clear();

        audioGroupManager.AddOnAudioConfigurationChanged(null);
        audioGroupManager.SetupGroups();
        audioGroupManager.ApplyParameters();
        StartRoutine(StartUp());
    }

    protected override void OnCreated()
    {
        if (ServiceManager.Exists<AudioManager>())
        {
            Enabled = false;
            Owner.Destroy();
            return;
        }

        base.OnCreated();
        Owner.KeepAcrossScenes();
        audioSourceManager.Connect(Owner.Add<HidePool>(), audioGroupManager);
        audioGroupManager.SetupGroups();
        dynamicMusic.RememberSettings();
    }

    protected override void OnFirstFrame() => StartRoutine(StartUp());

    protected override void OnFrame()
    {
        audioSourceManager.UpdateSources();
        if (_assetBundleManagerReady)
            dynamicMusic.UpdateMusic();
    }

    private IEnumerator StartUp()
    {
        do
            yield return null;
        while (ServiceManager.Find<AssetBundleManager>() is not { isReady: true });

        // Never unloaded: the mixer is needed for as long as there are bundles.
        var load = new AssetBundleReference("mixer", "audio_mixer").Load();
        yield return load;

        Runtime.Sound.Mixer = audioGroupManager.masterMixer = load?.GetAsset<Mixer>() ?? audioGroupManager.masterMixer;
        audioGroupManager.ApplyParameters();
        _assetBundleManagerReady = true;
    }

    private IEnumerator LoadAndPlay(AssetBundleReference reference, float timeToStopCurrentSong, bool? setJukebox)
    {
        var load = reference.Load();
        yield return load;

        if (dynamicMusic.Hold(load) is not { } song)
            yield break;

        dynamicMusic.useSongsJukebox = setJukebox ?? dynamicMusic.useSongsJukebox;
        dynamicMusic.PlaySong(song, timeToStopCurrentSong);
    }
}
