using Engine.Animation;
using Engine.Drawing;
using Engine.Tweening;
using Game.Audio;
using Tickwork;

namespace Game.IdleScreen;

/// <summary>The way from one milestone to the next. It fills to a rising tone, and flashes when it runs over.</summary>
public sealed class UnitTargetBar : Component
{
    private const float FillSeconds = 0.66f, FillDelay = 0.33f;
    private const float PitchWhenEmpty = 0.5f;

    [Authored(Required = true)] public Slider slider = null!;
    [Authored(Required = true)] public Graphic fill = null!;
    [Authored] public SoundFX? unitsBarFillSound;

    /// <summary>Is shown once there is no milestone left.</summary>
    [Authored] public SceneObject? maxRewardsTextObject;

    private Tween? _motion;
    private Tween? _tone;

    public bool IsAtMax { get; private set; }

    public void Show(GeneratorUnitTargetProgression progression) => slider.Value = TakeAim(progression);

    public void Advance(GeneratorUnitTargetProgression progression)
    {
        var aim = TakeAim(progression);
        var hasRunOver = aim == 0;
        DoBarPitch(slider.Value, hasRunOver ? 1 : aim);
        _motion = hasRunOver ? RunOver() : slider.SlideTo(aim, FillSeconds).After(FillDelay);
    }

    protected override void OnDisabled() => _tone?.Finish();

    /// <summary>Ends what is still moving, so that a quick player never sees the bar more than one purchase behind.</summary>
    private float TakeAim(GeneratorUnitTargetProgression progression)
    {
        if (_motion is { IsPlaying: true })
            _motion.Finish();

        IsAtMax = progression.generatorUnit >= progression.nextGeneratorUnitTarget;
        maxRewardsTextObject?.ActiveSelf = IsAtMax;
        return IsAtMax ? 1 : progression.ProgressionPercent;
    }

    private Sequence RunOver()
    {
        var usual = fill.Color;
        var flash = Tween.Between(Color.White, Color.White.WithAlpha(0), FillSeconds, color => fill.Color = color);
        return new Sequence().For(this)
            .Then(slider.SlideTo(1, FillSeconds).Eased(Ease.OutCubic).After(FillDelay))
            .Then(flash.Eased(Ease.OutCubic))
            .Call(() => (slider.Value, fill.Color) = (0, usual));
    }

    private void DoBarPitch(float start, float end)
    {
        if (_tone is { IsPlaying: true })
            _tone.Finish();
        if (unitsBarFillSound?.PlayOnce() is not { Clip: { } clip } source)
            return;

        // All rows share the sound, and its source may have gone on to another before the tone is over.
        var voice = new SoundFX.SourceClipPair(source, clip);
        source.Pitch = PitchWhenEmpty + start;
        _tone = Tween.Between(start, end, FillSeconds, level =>
        {
            if (voice.IsLive)
                source.Pitch = PitchWhenEmpty + level;
        }).WhenDone(() =>
        {
            if (voice.IsLive)
                source.Stop();
        });
    }
}
