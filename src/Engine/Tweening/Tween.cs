using Engine.Animation;

namespace Engine.Tweening;

/// <summary>
/// A change over time that code asks for: <c>card.MoveYTo(0, 0.5f).Eased(Ease.OutCubic).WhenDone(Reveal)</c>. It plays from the
/// moment it is made, and ends by itself if its target is destroyed. One that is at rest costs nothing, and may be played
/// again.
/// </summary>
public abstract partial class Tween : IWait
{
    /// <summary>The number of loops of a tween that never ends.</summary>
    public const int Endless = int.MaxValue;

    private double _elapsed;
    private bool _isBackwards;

    private protected Tween() => Play();

    /// <summary>Raised when it reaches its end going forwards.</summary>
    public event Action? Completed;

    /// <summary>Raised when it has set new values.</summary>
    public event Action? Moved;

    /// <summary>What <see cref="StopAll"/> and <see cref="FinishAll"/> know it by.</summary>
    public object? Target { get; private set; }

    /// <summary>Seconds of one loop.</summary>
    public abstract float Duration { get; }

    public float Delay { get; internal set; }

    public Ease Ease { get; internal set; }

    public int Loops { get; internal set; } = 1;

    /// <summary>Every second loop runs backwards.</summary>
    public bool IsYoyo { get; internal set; }

    /// <summary>True if it goes on while scaled time stands still.</summary>
    public bool IsRealTime { get; internal set; }

    /// <summary>Seconds from start to end, with the delay and all loops.</summary>
    public double Length => Delay + Span;

    public bool IsPlaying { get; private set; }

    public bool IsComplete { get; private set; }

    bool IWait.KeepWaiting => IsPlaying;

    /// <summary>Whether the player has it on its list.</summary>
    internal bool IsListed { get; set; }

    /// <summary>The object or component whose life it shares.</summary>
    internal IDestroyable? Owner { get; private set; }

    /// <summary>Whether what it moves is destroyed; null if there is no telling.</summary>
    internal virtual bool? IsOrphan => Owner?.IsDestroyed;

    private bool IsPartOfSequence { get; set; }

    private double Span => Loops == Endless && Duration > 0 ? double.PositiveInfinity : (double)Duration * Loops;

    /// <summary>Leads to <paramref name="end"/> from the value that it finds when it begins, which is after its delay.</summary>
    public static ValueTween<T> To<T>(Func<T> get, Action<T> set, T end, float seconds) => new(get, set, end, seconds);

    public static ValueTween<T> Between<T>(T start, T end, float seconds, Action<T> set) => new(() => start, set, end, seconds);

    /// <summary>Stops what is playing for this target; for a scene object, also for its transform and components.</summary>
    public static void StopAll(object target) => Runtime.Tweens.ForEachOf(target, tween => tween.Stop());

    /// <summary>Stops the same tweens as <see cref="StopAll"/>, but has each jump to its end.</summary>
    public static void FinishAll(object target, Callbacks callbacks = Callbacks.All) =>
        Runtime.Tweens.ForEachOf(target, tween => tween.Finish(callbacks));

    /// <summary>Plays forwards from where it stands.</summary>
    public void Play() => Run(backwards: false);

    /// <summary>Plays back to the start from where it stands. No calls are made on the way.</summary>
    public void PlayBackwards() => Run(backwards: true);

    public void Restart()
    {
        Rewind();
        Play();
    }

    /// <summary>Leaves everything where it is, and calls nobody.</summary>
    public void Stop()
    {
        IsPlaying = false;
        _interruptions++;
    }

    /// <summary>Stops, and puts back the values that it found.</summary>
    /// <param name="skipDelay">When it is played next, it begins at once.</param>
    public void Rewind(bool skipDelay = false)
    {
        Stop();
        _elapsed = skipDelay ? Delay : 0;
        Seek(Unreached, new Pass(this, Callbacks.None));
    }

    /// <summary>
    /// Jumps to its end. For an endless one that is the end of the present loop, and of the way back if it is a yoyo.
    /// </summary>
    public void Finish(Callbacks callbacks = Callbacks.All)
    {
        Stop();
        if (IsComplete)
            return;

        var round = (double)Duration * (IsYoyo ? 2 : 1);
        _elapsed = double.IsFinite(Length) ? Length : Delay + round * (Math.Floor(Math.Max(0, _progress) / round) + 1);
        Seek(_elapsed, new Pass(this, callbacks));
    }

    internal void Aim(object target)
    {
        Target = target;
        Owner = target as IDestroyable ?? (target as Transform)?.Owner ?? Owner;
    }

    internal void JoinSequence()
    {
        if (IsPartOfSequence || double.IsInfinity(Length))
            throw new ArgumentException("A tween in a sequence must have an end, and can be in one sequence only.");

        Rewind();
        IsPartOfSequence = true;
    }

    internal void Advance()
    {
        var step = IsRealTime ? Time.UnscaledDelta : Time.Delta;
        _elapsed = Math.Clamp(_elapsed + (_isBackwards ? -step : step), 0, Length);
        if (IsOrphan == true)
            Stop();
        else if (_isBackwards && _elapsed <= Delay)
            Rewind();
        else
            Seek(_elapsed, new Pass(this, _isBackwards ? Callbacks.None : Callbacks.All));
    }

    private void Run(bool backwards)
    {
        if (IsPartOfSequence)
            throw new InvalidOperationException("This tween is part of a sequence: play that.");

        _isBackwards = backwards;
        IsPlaying = backwards || !IsComplete;
        if (IsPlaying)
            Runtime.Tweens.Add(this);
    }
}
