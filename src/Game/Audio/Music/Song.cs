using Engine.Sound;

namespace Game.Audio;

/// <summary>Four stems that play side by side, once. What is heard of each is the mix, which may change as they play.</summary>
public sealed partial class Song : DataAsset
{
    /// <summary>Seconds that the mix is given to have all stems ready for the same sample.</summary>
    private const double Lead = 0.5;

    /// <summary>The seconds in a step of a transition. Steps compound, so frames of any length take equally many.</summary>
    private const float Step = 1f / 60;

    [Authored] public SoundClip? drone, tension, rhythmic, melody;

    /// <summary>The mixes, from the sparest to the fullest.</summary>
    [Authored] public Mix[] mixes = [];

    /// <summary>The mixer's group; if unset, that of the music player.</summary>
    [Authored] public MixerGroup? mg;

    private readonly Mix _activeMix = new();
    private readonly Mix _fullMix = new("full", 1, 1, 1, 1);
    private readonly Mix _outMix = new("out", 0, 0, 0, 0);
    private SoundFX.SourceClipPair _droneSrc, _tensionSrc, _rhythmicSrc, _melodySrc;
    private Mix? _curMix, _nextMix;
    private float _mixTrans, _totalMixTrans = 1;

    public event Action? OnMixBlendComplete;

    public string CurrentMixName => _curMix?.name ?? "none";

    public string curMixName => _curMix?.name ?? "<None>";

    public bool IsPlaying => _droneSrc.IsLive || _tensionSrc.IsLive || _rhythmicSrc.IsLive || _melodySrc.IsLive;

    /// <summary>True on its way to silence, from which nothing should call it back.</summary>
    internal bool IsStopping => _nextMix == _outMix;

    /// <summary>Plays in the mix that it was left in, or else with all stems at full volume.</summary>
    public void Play()
    {
        var audio = ServiceManager.Resolve<AudioManager>();
        var (group, start) = (mg ?? audio.dynamicMusic.dynamicGroup, Runtime.Sound.Clock + Lead);
        _droneSrc = Start(drone);
        _tensionSrc = Start(tension);
        _rhythmicSrc = Start(rhythmic);
        _melodySrc = Start(melody);

        // Without a mix to start from, there would be no fading out.
        if (_curMix is null)
            _activeMix.Blend(_curMix = _fullMix, 1);

        SoundFX.SourceClipPair Start(SoundClip? clip) => clip is null
            ? default
            : new(audio.audioSourceManager.PlayScheduled(clip, group, start, pitch: 1, volume: 1, pan: 0, loop: false)!, clip);
    }

    public Mix? FindMix(string name) => Array.Find(mixes, mix => mix.name == name);

    public void GotoMix(string name, float transTime) => GotoMix(FindMix(name), transTime);

    public void GotoMix(Mix? mix, float transTime)
    {
        if (mix is null || mix == _nextMix)
            return;

        _nextMix = mix;
        if (_curMix is null)
            _curMix = mix;
        else
            _mixTrans = _totalMixTrans = transTime;
    }

    /// <summary>Fades out, and then lets go of the stems.</summary>
    public void Stop(float time) => GotoMix(_outMix, time);

    public void Poll(float frameTime)
    {
        for (var left = frameTime; left > 0 && _nextMix is not null; left -= Step)
            MoveOn(Math.Min(left, Step));

        SetVolume(_droneSrc, _activeMix.drone);
        SetVolume(_tensionSrc, _activeMix.tension);
        SetVolume(_rhythmicSrc, _activeMix.rythmic);
        SetVolume(_melodySrc, _activeMix.melody);
    }

    public void Cleanup()
    {
        _curMix = _nextMix = null;
        foreach (var stem in (ReadOnlySpan<SoundFX.SourceClipPair>)[_droneSrc, _tensionSrc, _rhythmicSrc, _melodySrc])
        {
            if (stem.IsLive)
                stem.source.Clip = null;
        }
        _droneSrc = _tensionSrc = _rhythmicSrc = _melodySrc = default;
    }

    protected override void OnUnloaded() => Cleanup();

    private static void SetVolume(SoundFX.SourceClipPair stem, float volume)
    {
        if (stem.IsLive)
            stem.source.Volume = volume;
    }

    /// <summary>Takes a step of the transition, or a part of one. Volumes start gently, and close the gap at its end.</summary>
    private void MoveOn(float seconds)
    {
        if ((_mixTrans -= seconds) < 0)
            CompleteTransition();
        if (_nextMix is null || _totalMixTrans <= 0)
            return;

        var share = MathF.Pow(1 - _mixTrans / _totalMixTrans, 4);
        _activeMix.Blend(_nextMix, 1 - MathF.Pow(1 - share, seconds / Step));
    }

    private void CompleteTransition()
    {
        (_curMix, _nextMix) = (_nextMix, null);
        _activeMix.Blend(_curMix!, 1);
        if (_curMix == _outMix)
            Cleanup();
        Guard.Raise(OnMixBlendComplete, this);
    }
}
