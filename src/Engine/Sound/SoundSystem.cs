namespace Engine.Sound;

/// <summary>
/// Mixes all that plays. While an output pulls samples from it, those are its clock; without one it makes no samples at all and
/// follows the host's clock, so that sounds start and end when they would have.
/// </summary>
public sealed class SoundSystem
{
    public const int SampleRate = 48_000;

    // Only the main thread changes the list of voices, and only while it holds the gate; the mixing thread holds it to read.
    private readonly Lock _gate = new();
    private readonly List<Voice> _voices = [];
    private readonly List<Voice> _starting = [];
    private readonly Stack<Voice> _idle = [];
    private readonly Limiter _limiter = new();
    private long _clock;
    private long _hostFrames;

    internal SoundSystem() { }

    /// <summary>Raised when another device plays the sound, or the same one in another format.</summary>
    public event Action? DeviceChanged;

    /// <summary>The volume over everything, from 0 to 1: also over sources that have no group.</summary>
    public float MasterVolume { get; set => field = value.Within(0, 1); } = 1;

    /// <summary>The mixer through which the game plays. While it is turned down, no sound device is kept open.</summary>
    public Mixer? Mixer { get; set; }

    /// <summary>
    /// The sample clock, in seconds: what <see cref="SoundSource.PlayAt"/> goes by. Neither a hitch nor scaled time affects it.
    /// </summary>
    public double Clock => (double)Volatile.Read(ref _clock) / SampleRate;

    /// <summary>Whether something calls <see cref="Render"/>.</summary>
    public bool HasOutput { get; internal set; }

    /// <summary>A minimised window is not heard. What plays goes on, so that nothing waits in vain for its end.</summary>
    internal float Gain => Runtime.IsPaused ? 0 : MasterVolume;

    /// <summary>Whether a sound would be heard, be there one or not.</summary>
    internal bool IsAudible => Gain > 0 && Mixer is not { IsSilent: true };

    /// <summary>
    /// What starts within one frame of the game is handed to the mix together, with the settings that it has by then.
    /// </summary>
    internal Voice Start(SoundSource source, SoundClip clip, long startFrame, double position)
    {
        var voice = _idle.TryPop(out var idle) ? idle : new Voice();
        voice.Prepare(source, clip, startFrame, position);
        _starting.Add(voice);
        return voice;
    }

    /// <summary>Begins a frame: without an output, the time that has passed was silence.</summary>
    internal void KeepTime()
    {
        var now = (long)(Time.RealSinceStart * SampleRate);
        var passed = now - _hostFrames;
        _hostFrames = now;
        if (HasOutput)
            return;

        lock (_gate)
        {
            // An output may have begun just now.
            if (HasOutput)
                return;

            foreach (var voice in _voices)
                voice.Skip(_clock, passed);
            _clock += passed;
        }
    }

    /// <summary>Ends a frame: tells the voices what their sources want.</summary>
    internal void Commit()
    {
        var hasFinished = false;
        foreach (var voice in _voices)
        {
            voice.Source?.Steer(voice);
            hasFinished |= voice.IsFinished;
        }
        foreach (var voice in _starting)
            voice.Source?.Steer(voice);
        if (!hasFinished && _starting.Count == 0)
            return;

        lock (_gate)
        {
            for (var index = _voices.Count - 1; index >= 0; index--)
            {
                if (_voices[index].IsFinished)
                    Retire(index);
            }
            _voices.AddRange(_starting);
        }
        _starting.Clear();
    }

    /// <summary>Mixes the next frames, left and right. Any thread may call this.</summary>
    internal void Render(Span<Vector2> block)
    {
        block.Clear();
        lock (_gate)
        {
            foreach (var voice in _voices)
            {
                if (!voice.IsFinished)
                    voice.Mix(_clock, block);
            }
            _limiter.Apply(block);
            Volatile.Write(ref _clock, _clock + block.Length);
        }
    }

    internal void ReportDeviceChange() => Guard.Raise(DeviceChanged);

    private void Retire(int index)
    {
        var voice = _voices[index];
        _voices.RemoveAt(index);
        voice.Source?.Stop();
        voice.Retire();
        _idle.Push(voice);
    }
}
