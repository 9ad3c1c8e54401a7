using Engine.Animation;
using Engine.Authoring;
using Engine.Drawing;

namespace Engine.Sound;

/// <summary>How a placed sound gets fainter between its two distances.</summary>
public enum Rolloff { Logarithmic, Linear, Custom }

/// <summary>
/// Plays one clip at a time. Every setting may change while it plays, without a click. It stops when it is disabled.
/// </summary>
public sealed class SoundSource : Component
{
    private const float HighestPitch = 8;

    private Voice? _voice;
    private float _startPosition;

    /// <summary>The clip to play. Setting another stops the one that plays.</summary>
    [Authored]
    public SoundClip? Clip
    {
        get;
        set
        {
            if (field != value)
                Stop();
            field = value;
        }
    }

    /// <summary>The group whose level applies. If unset, only the master volume does.</summary>
    public SoundGroup? Group { get; set; }

    [Authored] public float Volume { get; set => field = Limit(value, 0, 1); } = 1;

    /// <summary>2 is an octave higher, and twice as fast.</summary>
    [Authored] public float Pitch { get; set => field = Limit(value, 0, HighestPitch); } = 1;

    /// <summary>The side on which it is heard, from −1, left only, to 1, right only.</summary>
    [Authored] public float Pan { get; set => field = Limit(value, -1, 1); }

    [Authored] public bool Loop { get; set; }

    /// <summary>How long it is still heard after a stop, getting softer, in seconds.</summary>
    [Authored] public float Release { get; set => field = Limit(value, 0, 10); }

    [Authored] public bool PlayOnEnabled { get; set; }

    /// <summary>
    /// How much its place matters: at 1, side and loudness follow from where the object is, heard from the middle of the
    /// screen; at 0 its place means nothing.
    /// </summary>
    [Authored] public float SpatialBlend { get; set => field = Limit(value, 0, 1); }

    /// <summary>The distance, in reference units, up to which it has its full volume.</summary>
    [Authored] public float MinDistance { get; set; } = 1100;

    /// <summary>The distance from which on it gets no fainter.</summary>
    [Authored] public float MaxDistance { get; set; } = 4400;

    [Authored] public Rolloff Rolloff { get; set; }

    /// <summary>The gain of <see cref="Rolloff.Custom"/>, over the distance as a part of <see cref="MaxDistance"/>.</summary>
    [Authored] public Curve? RolloffCurve { get; set; }

    /// <summary>Whether it plays, or waits for a delayed or scheduled start.</summary>
    public bool IsPlaying => _voice is { IsFinished: false };

    /// <summary>The place in the clip, in seconds. Set while it does not play, it is where the next playing starts.</summary>
    public float Position
    {
        get => _voice is { IsFinished: false } voice ? (float)(voice.Position / voice.Clip.SampleRate) : _startPosition;
        set
        {
            _startPosition = Limit(value, 0, Clip?.Length ?? float.MaxValue);
            if (_voice is { IsFinished: false } voice)
                StartAt(voice.StartFrame);
        }
    }

    /// <summary>Starts anew if it is playing.</summary>
    /// <param name="delay">In real seconds.</param>
    public void Play(double delay = 0) => PlayAt(Runtime.Sound.Clock + delay);

    /// <summary>Sources that are given one time start on one sample.</summary>
    /// <param name="time">On <see cref="SoundSystem.Clock"/>. One that has passed means now.</param>
    public void PlayAt(double time) => StartAt((long)Math.Round(time * SoundSystem.SampleRate));

    public void Stop()
    {
        _voice?.Source = null;
        _voice = null;
    }

    protected override void OnEnabled()
    {
        if (PlayOnEnabled)
            Play();
    }

    protected override void OnDisabled() => Stop();

    internal void Steer(Voice voice)
    {
        var (gain, pan) = (Volume * (Group?.Gain ?? 1) * Runtime.Sound.Gain, Pan);
        if (SpatialBlend > 0)
        {
            var screen = Runtime.Host.ScreenSize;
            var offset = (Transform.WorldPosition - screen / 2) * Canvas.ReferenceScreen.X / screen.X;
            gain *= float.Lerp(1, Limit(Attenuation(offset.Length()), 0, 1), SpatialBlend);

            // Even at the screen's edge, the other ear hears some of it.
            pan = float.Lerp(pan, Limit(offset.X / Canvas.ReferenceScreen.X, -1, 1), SpatialBlend);
        }

        var farSide = MathF.Sqrt(1 - Math.Abs(pan));
        voice.TargetGain = gain * (pan < 0 ? new Vector2(1, farSide) : new Vector2(farSide, 1));
        (voice.Pitch, voice.Loops, voice.Release) = (Pitch, Loop, Release);
    }

    // One NaN in the mix would silence everything.
    private static float Limit(float value, float least, float most) => float.IsNaN(value) ? 0 : Math.Clamp(value, least, most);

    private void StartAt(long frame)
    {
        Stop();
        if (!IsRunning)
            Log.Warning("A source that is disabled or inactive cannot play.", this);
        else if (Clip is { } clip)
            _voice = Runtime.Sound.Start(this, clip, frame, Math.Round((double)_startPosition * clip.SampleRate));
        _startPosition = 0;
    }

    private float Attenuation(float distance) => Rolloff switch
    {
        Rolloff.Custom when RolloffCurve is { } curve => curve.Evaluate(Math.Min(1, distance / MaxDistance)),
        _ when distance <= MinDistance => 1,
        Rolloff.Linear => distance >= MaxDistance ? 0 : (MaxDistance - distance) / (MaxDistance - MinDistance),
        _ => MinDistance / Math.Min(distance, MaxDistance),
    };
}
