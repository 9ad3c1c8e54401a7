namespace Engine.Sound;

/// <summary>
/// One playing of a clip. The main thread says what it should do, in fields that are safe to read at any moment; the thread that
/// mixes moves it along. It outlives its source's interest by the moment that it takes to fade out.
/// </summary>
internal sealed class Voice
{
    /// <summary>A change of gain takes 10 ms or longer, or it would click. That is too short to be heard as a fade.</summary>
    private const int RampFrames = SoundSystem.SampleRate / 100;

    private ClipReader? _reader;
    private long _startFrame;
    private bool _hasBegun;
    private Vector2 _gain;

    /// <summary>What a frame takes off the gain since it was stopped.</summary>
    private Vector2? _fall;

    // The four frames around the position, and the index of the one after them.
    private Vector2 _before, _from, _to, _after;
    private long _next;

    private volatile bool _isFinished;

    public SoundClip Clip { get; private set; } = null!;

    /// <summary>Null once it has been stopped.</summary>
    public SoundSource? Source { get; set; }

    /// <summary>The gain to reach, left and right.</summary>
    public Vector2 TargetGain { get; set; }

    public float Pitch { get; set; }

    public bool Loops { get; set; }

    /// <inheritdoc cref="SoundSource.Release"/>
    public float Release { get; set; }

    /// <summary>The place in the clip, in frames.</summary>
    public double Position { get; private set; }

    public long StartFrame => _startFrame;

    public bool IsFinished => _isFinished;

    private double Speed => (double)Pitch * Clip.SampleRate / SoundSystem.SampleRate;

    /// <param name="startFrame">On the sample clock.</param>
    public void Prepare(SoundSource source, SoundClip clip, long startFrame, double position)
    {
        (Source, Clip, _startFrame, Position) = (source, clip, startFrame, position);
        (_reader, _hasBegun, _gain, _fall, _next, _isFinished) = (null, false, Vector2.Zero, null, long.MinValue, false);
    }

    /// <summary>Lets go of the clip, for the time in the pool.</summary>
    public void Retire() => (Source, Clip, _reader) = (null, null!, null);

    /// <summary>Moves on as <see cref="Mix"/> would, without making a sound.</summary>
    public void Skip(long clock, long frames)
    {
        if (Source is null)
            _isFinished = true;
        else if (clock + frames > _startFrame)
            Advance(Math.Min(frames, clock + frames - _startFrame) * Speed);
    }

    /// <summary>Adds itself to the block that starts at this frame of the sample clock.</summary>
    public void Mix(long clock, Span<Vector2> block)
    {
        var target = Source is null ? Vector2.Zero : TargetGain;

        // A recording starts from silence by itself, and a ramp would blunt its attack. A loop, or one entered midway, needs it.
        if (!_hasBegun && Position == 0 && !Loops && clock + block.Length > _startFrame)
            _gain = target;

        // A stream that is turned down is decoded all the same: to find its place again would cost far more.
        var isMute = _gain == Vector2.Zero && target == Vector2.Zero && (Source is null || !Clip.IsStreamed);
        if (isMute || clock + block.Length <= _startFrame || Position >= Clip.FrameCount)
        {
            Skip(clock, block.Length);
            return;
        }

        try
        {
            Mix(block[(int)Math.Max(0, _startFrame - clock)..], target);
        }
        catch (Exception problem)
        {
            _isFinished = true;
            Log.ErrorOnce($"The sound \"{Clip}\" is damaged: {problem.Message}");
        }
    }

    private void Mix(Span<Vector2> block, Vector2 target)
    {
        _reader ??= Clip.OpenReader();
        if (Source is null)
            _fall ??= _gain / Math.Max(RampFrames, Release * SoundSystem.SampleRate);
        var (speed, ramp) = (Speed, _fall ?? Vector2.Max(Vector2.Abs(target - _gain), Vector2.One) / RampFrames);
        for (var index = 0; index < block.Length && !_isFinished; index++)
        {
            _gain += Vector2.Clamp(target - _gain, -ramp, ramp);
            block[index] += Interpolate() * _gain;
            Advance(speed);
        }
    }

    private void Advance(double frames)
    {
        _hasBegun = true;
        Position += frames;
        if (Position < Clip.FrameCount)
            return;

        if (Loops && Clip.FrameCount > 0)
            (Position, _next) = (Position % Clip.FrameCount, _next < 0 ? _next : _next - Clip.FrameCount);
        else
            _isFinished = true;
    }

    // Catmull-Rom: straight lines between the frames would dull the bells whenever the rates differ.
    private Vector2 Interpolate()
    {
        var frame = (long)Position;
        if (_next < frame - 1 || _next > frame + 3)
            _next = frame - 1;
        for (; _next < frame + 3; _next++)
            (_before, _from, _to, _after) = (_from, _to, _after, FrameAt(_next));

        var t = (float)(Position - frame);
        var cubic = 3 * (_from - _to) + _after - _before;
        var square = 2 * _before - 5 * _from + 4 * _to - _after;
        return _from + t / 2 * (_to - _before + t * (square + t * cubic));
    }

    private Vector2 FrameAt(long frame) =>
        frame < 0 ? Vector2.Zero
        : frame < Clip.FrameCount ? _reader![frame]
        : Loops ? _reader![frame % Clip.FrameCount]
        : Vector2.Zero;
}
