using Engine.Sound;
using Engine.Tweening;

namespace Game.Audio;

/// <summary>
/// Music for the first seconds, on sources of its own: a loop, until <see cref="DoTransition"/> lays a closing clip over it.
/// When both have ended, it hands over to the music player. It needs no mixer, and follows the player's levels by itself.
/// </summary>
public sealed class LoadingMusic : Component
{
    private const float FadeStartSeconds = 7;
    private const float FadePerSecond = 0.25f;

    /// <summary>The quietest of these holds. The last is the one that the player's slider moves.</summary>
    private static readonly string[] Parameters = ["Master_Volume", "Music_Volume", "MusicVolume"];

    [Authored] public SoundClip? introLoop, transition;

    private readonly float[] _levels = new float[Parameters.Length];
    private (SoundSource Intro, SoundSource Transition)? _sources;
    private float _transVol = 1;
    private AudioManager? _am;
    private DynamicMusic? _dm;

    public static LoadingMusic? instance { get; private set; }

    public float userValue => _levels.Min();

    public void RegisterDynamicMusic(DynamicMusic m) => _dm = m;

    public void DoTransition() => _sources?.Transition.Play();

    public void Restart()
    {
        DestroyComponents();
        _transVol = 1;
        Enabled = true;
    }

    public void DestroyComponents()
    {
        _sources?.Intro.DestroyNow();
        _sources?.Transition.DestroyNow();
        _sources = null;
    }

    protected override void OnCreated()
    {
        Owner.KeepAcrossScenes();
        instance = this;
        for (var index = 0; index < Parameters.Length; index++)
        {
            var stored = Runtime.Preferences.GetFloat(MixerVolumeParameter.VolumeKey(Parameters[index]));
            _levels[index] = 1 - stored / Decibels.Silence;
        }
    }

    protected override void OnDestroyed() => instance = instance == this ? null : instance;

    protected override void OnFrame()
    {
        if (_am is null && !ServiceManager.CanResolve<AudioManager>())
            return;

        _am ??= ServiceManager.Resolve<AudioManager>();
        for (var index = 0; index < Parameters.Length; index++)
            _levels[index] = _am.audioGroupManager.FindParameter(Parameters[index])?.NormalizedValue ?? _levels[index];

        _sources?.Transition.Volume = userValue;
        _sources ??= (AddSource(introLoop, loop: true, fadeIn: 2), AddSource(transition, loop: false, fadeIn: 3));
        var (intro, closing) = _sources.Value;
        if (closing.Position > FadeStartSeconds && _transVol > 0)
            FadeOut(intro);
        if (intro.IsPlaying || closing.IsPlaying)
            return;

        _dm?.Begin();
        DestroyComponents();
        Enabled = false;
    }

    private float BestVolume(float volume) => Math.Min(volume, userValue);

    private SoundSource AddSource(SoundClip? clip, bool loop, float fadeIn)
    {
        var source = Owner.Add(new SoundSource { Clip = clip, Loop = loop, Volume = 0, PlayOnEnabled = loop });
        Tween.Between(0, BestVolume(1), fadeIn, volume => source.Volume = volume).For(source);
        return source;
    }

    private void FadeOut(SoundSource intro)
    {
        _transVol = Math.Max(0, _transVol - Time.Delta * FadePerSecond);
        intro.Volume = BestVolume(_transVol);
        if (_transVol == 0)
            intro.Stop();
    }
}
