using Engine.Sound;
using Engine.Tweening;

namespace Game.Audio;

/// <summary>
/// The levels of the mixer: keeps the player's in the preferences, and moves them aside for blends.
/// Until the mixer is loaded, no change is heard or recorded.
/// </summary>
public sealed class AudioGroupManager
{
    public Mixer? masterMixer;

    /// <summary>The main switch: while it is off, a parameter that is switched on stays silent.</summary>
    [Authored] public bool audioBool = true;

    [Authored(Required = true)] public MasterConfig audioMasterConfig = null!;

    private readonly List<MixerBlend> _appliedBlends = [];
    private Action? _audioConfigurationChangeHandler;
    private Dictionary<string, MixerVolumeParameter>? _actualVolumeState;

    private IEnumerable<MixerVolumeParameter> Parameters => audioMasterConfig.mixerGroups.Select(group => group.volumeControl);

    /// <summary>Reads the stored levels, and forgets all blends.</summary>
    public void SetupGroups()
    {
        _appliedBlends.Clear();
        _actualVolumeState = new Dictionary<string, MixerVolumeParameter>(audioMasterConfig.mixerGroups.Length);
        foreach (var param in Parameters)
        {
            param.targetValue = param.startValue;
            param.userValue = LoadParamVolume(param, param.startValue);
            param.offValue = Decibels.Silence;
            param.enabled = LoadParamEnabled(param, 1);
            _actualVolumeState[param.exposedParameter] = param;
        }
    }

    /// <summary>Every parameter goes to its best value, whether it is switched on or off.</summary>
    public void ApplyParameters()
    {
        foreach (var param in Parameters)
            SetLevel(param, param.BestValue);
    }

    public MixerGroup? FindMixerGroup(string name) =>
        Array.Find(audioMasterConfig.mixerGroups, group => group.targetGroupName == name);

    public MixerVolumeParameter? FindParameter(string exposedParameter)
    {
        if (_actualVolumeState is null)
            SetupGroups();
        return _actualVolumeState!.GetValueOrDefault(exposedParameter);
    }

    public SoundGroup? FindAudioMixerGroup(MixerGroup group) => masterMixer?.FindGroup(group.targetGroupName);

    /// <summary>
    /// Adds or removes a blend. One that is not applied is not removed: a restart forgets all of them before their panels go.
    /// </summary>
    public void ApplyBlend(MixerBlend? blend, bool addBlend, float duration)
    {
        if (blend is null || !addBlend && !_appliedBlends.Remove(blend))
            return;
        if (addBlend)
            _appliedBlends.Add(blend);

        foreach (var entry in blend.parameterBlends)
        {
            if (entry?.param is null || FindParameter(entry.param.exposedParameter) is not { } param)
                continue;

            blend.active = addBlend;
            param.targetValue += addBlend ? entry.decibalEffect : -entry.decibalEffect;
            TweenLevel(param, Math.Min(param.targetValue, param.userValue), duration);
        }
    }

    public void ToggleMixerParameter(string param)
    {
        if (masterMixer is null || FindParameter(param) is not { } found)
            return;

        found.enabled = !found.enabled;
        SetLevel(found, found.enabled && audioBool ? found.BestValue : found.offValue);
        RecordMixerVolumeParameter(found);
    }

    /// <summary>The player's level in decibels: heard at once, and recorded.</summary>
    public void SetMixerParamaterVolume(MixerVolumeParameter? param, float newValue)
    {
        if (param is null || masterMixer is null)
            return;

        param.userValue = newValue;
        SetLevel(param, param.BestValue);
        RecordMixerVolumeParameter(param);
    }

    public void TweenParameterOnOff(MixerVolumeParameter param, bool fadeIn, float duration) =>
        TweenLevel(param, fadeIn ? param.BestValue : param.offValue, duration);

    /// <summary>Returns to the authored levels, for this run only: the preferences stay as they are.</summary>
    public void RestoreDefaults(float duration = 0.2f)
    {
        foreach (var param in Parameters)
        {
            (param.enabled, param.userValue) = (true, param.startValue);
            TweenParameterOnOff(param, fadeIn: true, duration);
        }
    }

    public void RecordMixerVolumeParameter(MixerVolumeParameter param)
    {
        Runtime.Preferences.SetFloat(MixerVolumeParameter.VolumeKey(param.exposedParameter), param.userValue);
        Runtime.Preferences.SetInt(MixerVolumeParameter.EnabledKey(param.exposedParameter), param.enabled ? 1 : 0);
    }

    public void RecordMixGroup(MixerGroup group) => RecordMixerVolumeParameter(group.volumeControl);

    public float LoadParamVolume(MixerVolumeParameter param, float defaultVolume) =>
        Runtime.Preferences.GetFloat(MixerVolumeParameter.VolumeKey(param.exposedParameter), defaultVolume);

    public bool LoadParamEnabled(MixerVolumeParameter param, int defaultInt) =>
        Runtime.Preferences.GetInt(MixerVolumeParameter.EnabledKey(param.exposedParameter), defaultInt) > 0;

    /// <summary>Calls the handler, in place of the one before it, whenever another device takes over the sound.</summary>
    public void AddOnAudioConfigurationChanged(Action? handler)
    {
        Runtime.Sound.DeviceChanged -= _audioConfigurationChangeHandler;
        Runtime.Sound.DeviceChanged += _audioConfigurationChangeHandler = handler;
    }

    // The last word on a level holds: a slower tween that is still under way must not undo it.
    private void SetLevel(MixerVolumeParameter param, float level)
    {
        Tween.StopAll(param);
        masterMixer?.SetLevel(param.exposedParameter, level);
    }

    private void TweenLevel(MixerVolumeParameter param, float level, float duration)
    {
        if (masterMixer?.GetLevel(param.exposedParameter) is not { } present)
            return;

        SetLevel(param, param.enabled ? present : param.offValue);
        if (param.enabled)
            Tween.Between(present, level, duration, now => masterMixer.SetLevel(param.exposedParameter, now)).For(param);
    }
}
