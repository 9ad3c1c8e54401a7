using Engine.Sound;
using Game.Ads;
using Game.Audio;

namespace Game.Shell;

/// <summary>Turns the positions of the two volume sliders into levels of the mixer, and back.</summary>
public sealed class VarrowAudioSettings : Component
{
    /// <summary>The lowest volume in decibels. Anything as quiet as this is muted.</summary>
    public const float MinimumVolume = -50;

    public const float MuteVolume = Decibels.Silence;

    private const float SilentPosition = 0.0002f;

    private AudioGroupManager? _audioGroupManager;
    private GameSettingsPanel? _gameSettingsPanel;

    public static VarrowAudioSettings? GetInstance { get; private set; }

    public MixerVolumeParameter? MusicVolume { get; private set; }

    public MixerVolumeParameter? FxVolume { get; private set; }

    public static float LinearToDecibels(float linear, MixerVolumeParameter volume) =>
        volume.startValue + Decibels.FromGain(linear) is > MinimumVolume and var level ? level : MuteVolume;

    /// <summary>The position of the slider that stands for the player's level.</summary>
    public static float GetStartValue(MixerVolumeParameter? volume) =>
        volume is null ? 1 : Math.Min(1, Decibels.ToGain(volume.BestValue - volume.startValue));

    /// <summary>Places the panel's sliders.</summary>
    public void SetGameSettingsPanel(GameSettingsPanel panel)
    {
        _gameSettingsPanel = panel;
        FindLevels();
        panel.musicVolumeSlider.Value = GetStartValue(MusicVolume);
        panel.soundFxVolumeSlider.Value = GetStartValue(FxVolume);
    }

    public void ChangeFxVolume(float value) => Change(FxVolume, value);

    public void ChangeMusicVolume(float value) => Change(MusicVolume, value);

    /// <summary>Mutes the ads for a player who has silenced the effects or the music.</summary>
    public void HandleAdMute()
    {
        GameAds.IsMuted = Math.Min(GetStartValue(FxVolume), GetStartValue(MusicVolume)) <= SilentPosition;
        Log.Info($"Ads are muted: {GameAds.IsMuted}");
    }

    public void AudioDeviceChanged()
    {
        if (_gameSettingsPanel is not { } panel)
            return;

        ChangeFxVolume(panel.soundFxVolumeSlider.Value);
        ChangeMusicVolume(panel.musicVolumeSlider.Value);
    }

    protected override void OnCreated()
    {
        GetInstance = this;
        FindLevels();
    }

    protected override void OnDestroyed()
    {
        if (GetInstance == this)
            GetInstance = null;
    }

    private void FindLevels()
    {
        if (_audioGroupManager is not null || !ServiceManager.Exists<AudioManager>())
            return;

        _audioGroupManager = ServiceManager.Resolve<AudioManager>().audioGroupManager;
        FxVolume = _audioGroupManager.FindParameter("FXVolume");
        MusicVolume = _audioGroupManager.FindParameter("MusicVolume");
        _audioGroupManager.AddOnAudioConfigurationChanged(AudioDeviceChanged);
    }

    private void Change(MixerVolumeParameter? volume, float position)
    {
        if (volume is not null)
            _audioGroupManager?.SetMixerParamaterVolume(volume, LinearToDecibels(position, volume));
        HandleAdMute();
    }
}
