using Game.Audio;
using Game.Collection;
using Game.Ui;

namespace Game.Live;

// The hologram effects of the set, and the ambient sound, which changes with them.
public sealed partial class PlotPointPlayer
{
    private const float BlendSeconds = 1;
    private const float CrossFadeSeconds = 0.5f;

    /// <summary>Applied to the mixer while a script plays.</summary>
    [Authored] public MixerBlend? mixerBlend;

    /// <summary>Heard while the set's hologram is off; while it is on, the set's own ambient sound is.</summary>
    [Authored] public SoundFX? baseAmbient;

    [Authored] public float ambientAudioVolume = 1;

    [Authored] public CurveSequenceJukebox? fadeInJukebox;
    [Authored] public CurveSequenceJukebox? fadeOutJukebox;
    [Authored] public CurveSequenceJukebox? fadeOutAndStayJukebox;
    [Authored] public CurveSequenceJukebox? flickerJukebox;
    [Authored] public CurveSequenceJukebox? constantJukebox;

    private readonly AudioTrackManager _ambientAudioManager = new();
    private HologramState _hologramState;

    /// <summary>The mixer that has the blend, while it has it.</summary>
    private AudioGroupManager? _blendedMixer;

    public enum HologramState { Undefined, Inactive, Active }

    private void BeginSound()
    {
        _hologramState = HologramState.Undefined;
        _blendedMixer = ServiceManager.Find<AudioManager>()?.audioGroupManager;
        _blendedMixer?.ApplyBlend(mixerBlend, addBlend: true, BlendSeconds);
    }

    private void EndSound()
    {
        _ambientAudioManager.StopAudioTrack();
        Once.Take(ref _blendedMixer)?.ApplyBlend(mixerBlend, addBlend: false, BlendSeconds);
    }

    private void PlayCurveAnimation(HologramAnimationType kind)
    {
        if (JukeboxOf(kind) is { } jukebox)
            stage.PlayCurveAnimation(jukebox);
        else if (kind == HologramAnimationType.Stop)
            stage.curveAnimator?.Stop();
        else if (kind is HologramAnimationType.Show or HologramAnimationType.Hide)
            stage.curveAnimator?.EnableRenderers(kind == HologramAnimationType.Show);

        SetHologramState(kind switch
        {
            HologramAnimationType.Show or HologramAnimationType.HologramFadeIn => HologramState.Active,
            HologramAnimationType.Hide or HologramAnimationType.HologramFadeOut
                or HologramAnimationType.HologramFadeOutAndStay => HologramState.Inactive,
            _ => _hologramState,
        });
    }

    private CurveSequenceJukebox? JukeboxOf(HologramAnimationType kind) => kind switch
    {
        HologramAnimationType.HologramFadeIn => fadeInJukebox,
        HologramAnimationType.HologramFadeOut => fadeOutJukebox,
        HologramAnimationType.HologramFadeOutAndStay => fadeOutAndStayJukebox,
        HologramAnimationType.HologramFlicker => flickerJukebox,
        HologramAnimationType.HologramConstant => constantJukebox,
        _ => null,
    };

    private void SetHologramState(HologramState state)
    {
        if (state == _hologramState)
            return;

        _hologramState = state;
        var ambient = state == HologramState.Active ? stage.stageAmbient : baseAmbient;

        // An ambient sound plays only once at a time, so it cannot be cross-faded with itself.
        if (_ambientAudioManager.IsPlaying(ambient))
            return;

        _ambientAudioManager.FadeOutSoundFX(CrossFadeSeconds);
        _ambientAudioManager.FadeInSoundFX(ambient, ambientAudioVolume, CrossFadeSeconds);
    }
}
