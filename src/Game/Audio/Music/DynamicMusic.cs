using Game.Bundles;

namespace Game.Audio;

/// <summary>The music player: wanders through the mixes of a song, and as a jukebox fetches another when it has ended.</summary>
public sealed class DynamicMusic
{
    private const int StepSeconds = 8;
    private const int PercentOfFullStarts = 4;

    /// <summary>How long the jukebox waits after a song that it could not play.</summary>
    private const float RetrySeconds = 30;

    /// <summary>The song that was played last, also before the program was closed.</summary>
    private const string LastSongKey = "last_song";

    [Authored] public bool useDynamicMix = true;
    [Authored] public bool useSongsJukebox = true;

    /// <summary>The jukebox may begin with any of them, but never goes on to the last.</summary>
    [Authored] public AssetBundleReference[] songs = [];

    [Authored(Required = true)] public MixerGroup dynamicGroup = null!;

    // Each keeps a song's bundle in memory.
    private readonly List<AssetBundleLoadAssetOperation> _held = [];
    private AssetBundleLoadAssetOperation? _loadingOp;
    private Song? _queuedSong;
    private bool? _jukeboxAfterStop;
    private (bool DynamicMix, bool Jukebox) _authored;
    private int _curLevel;
    private float _changeTimer = StepSeconds;
    private double _retryTime;

    public Song? currentSong { get; private set; }

    public void Begin()
    {
        if (useSongsJukebox)
            LoadOneOfFirst(songs.Length);
    }

    /// <summary>The song takes the place of the current one as soon as it is loaded.</summary>
    public AssetBundleLoadAssetOperation? LoadNewSong(AssetBundleReference song)
    {
        CancelLoad();
        return _loadingOp = song.Load();
    }

    /// <summary>Plays the song at once, or when the current one has faded out.</summary>
    public void PlaySong(Song s, float timeToStopCurrentSong)
    {
        CancelLoad();
        _jukeboxAfterStop = null;
        if (currentSong is { IsPlaying: true })
        {
            _queuedSong = s;
            currentSong.Stop(timeToStopCurrentSong);
        }
        else
        {
            SwitchTo(s);
        }
    }

    /// <param name="resumeJukebox">Whether another song begins once this one has faded out.</param>
    public void StopSong(float timeToStopCurrentSong, bool resumeJukebox)
    {
        if (!resumeJukebox)
            CancelLoad();

        if (currentSong is { IsPlaying: true })
        {
            (_queuedSong, _jukeboxAfterStop) = (null, resumeJukebox);
            currentSong.Stop(timeToStopCurrentSong);
        }
        else
        {
            useSongsJukebox = resumeJukebox;
            SwitchTo(null);
        }
    }

    /// <param name="song">The name of its file. Any other song plays on.</param>
    public void StopSong(string song, float timeToStopCurrentSong, bool resumeJukebox)
    {
        if (currentSong?.Name == song || Path.GetFileName(currentSong?.Name) == song)
            StopSong(timeToStopCurrentSong, resumeJukebox);
        else
            useSongsJukebox = resumeJukebox;
    }

    public void UpdateMusic()
    {
        CheckLoad();
        if (_loadingOp is not null)
            return;

        _changeTimer -= Time.Delta;
        if (currentSong is null)
        {
            Begin();
            return;
        }

        if (currentSong.IsPlaying)
            currentSong.Poll(Time.Delta);
        if (!currentSong.IsPlaying)
            FollowEndedSong(currentSong);
        else if (useDynamicMix && _changeTimer < 0 && !currentSong.IsStopping)
            Wander(currentSong);
    }

    /// <summary>Takes over a finished load, and releases it once its song has been played. Null if it brought none.</summary>
    internal Song? Hold(AssetBundleLoadAssetOperation? load)
    {
        var song = load?.GetAsset<Song>();
        if (song is null)
            load?.Unload();
        else
            _held.Add(load!);
        return song;
    }

    internal void RememberSettings() => _authored = (useDynamicMix, useSongsJukebox);

    /// <summary>Silent, and set as it was authored.</summary>
    internal void Reset()
    {
        CancelLoad();
        SwitchTo(null);
        (useDynamicMix, useSongsJukebox) = _authored;
        _curLevel = 0;
        _changeTimer = StepSeconds;
        _retryTime = 0;
    }

    private void CancelLoad()
    {
        _loadingOp?.Unload();
        _loadingOp = null;
    }

    /// <summary>Never the song that was played last, unless there is no other.</summary>
    private void LoadOneOfFirst(int count)
    {
        if (songs.Length == 0 || Time.SinceStart < _retryTime)
            return;

        var last = Runtime.Preferences.GetString(LastSongKey);
        LoadNewSong(songs[Dice.Another(Math.Max(1, count), Array.FindIndex(songs, song => song.ToString() == last))]);
    }

    private void CheckLoad()
    {
        if (_loadingOp is not { IsDone: true } load)
            return;

        _loadingOp = null;
        SwitchTo(Hold(load));
        if (currentSong is not { IsPlaying: true } song)
        {
            _retryTime = Time.SinceStart + RetrySeconds;
        }
        else if (useDynamicMix)
        {
            GotoLevel(song, Dice.Range(0, 100) >= 100 - PercentOfFullStarts ? song.mixes.Length - 1 : 1, transTime: 0);
            _changeTimer = StepSeconds;
        }
    }

    // It may have faded out or run out, even in the middle of a fade: what was to follow it follows either way.
    private void FollowEndedSong(Song ended)
    {
        if (_queuedSong is not null || _jukeboxAfterStop is not null)
        {
            useSongsJukebox = _jukeboxAfterStop ?? useSongsJukebox;
            SwitchTo(_queuedSong);
        }
        else if (useSongsJukebox)
        {
            LoadOneOfFirst(songs.Length - 1);
        }
        else
        {
            ended.Play();
        }
    }

    private void Wander(Song song)
    {
        _changeTimer = Dice.Range(StepSeconds, StepSeconds + 4);
        GotoLevel(song, _curLevel + (Dice.Range(0, 100) < 50 ? 1 : -1), StepSeconds);
    }

    private void GotoLevel(Song song, int level, float transTime)
    {
        _curLevel = Math.Max(0, Math.Min(level, song.mixes.Length - 1));
        song.GotoMix(song.mixes.ElementAtOrDefault(_curLevel), transTime);
    }

    private void SwitchTo(Song? song)
    {
        currentSong?.Cleanup();
        currentSong = song;
        _queuedSong = null;
        _jukeboxAfterStop = null;
        if (song is not null)
        {
            song.Play();
            Runtime.Preferences.SetString(LastSongKey, song.Name);
        }

        var needed = _held.FindLast(load => load.GetAsset() == song);
        foreach (var load in _held.Where(load => load != needed))
            load.Unload();
        _held.RemoveAll(load => load != needed);
    }
}
