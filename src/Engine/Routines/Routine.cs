using System.Collections;

namespace Engine;

/// <summary>
/// Work that spans frames, written as an iterator. It may yield null (the next frame), a <see cref="Wait"/>, an
/// <see cref="IWait"/> such as another routine, or an iterator, which runs to its end in this one's place. However it ends, its
/// iterators are disposed.
/// </summary>
public sealed class Routine : IWait
{
    // A loop that yields something already finished would never let the frame end.
    private const int MostStepsAtOnce = 10_000;

    private readonly Component _owner;
    private readonly Stack<IEnumerator> _stack = [];
    private bool _isStepping;
    private object? _awaited;
    private double _deadline;
    private int _earliestFrame;
    private Routine? _follower;

    internal Routine(Component owner, IEnumerator steps)
    {
        _owner = owner;
        _stack.Push(Steps = steps);
    }

    /// <summary>True once it ran to its end, threw, or was stopped.</summary>
    public bool IsDone { get; private set; }

    /// <summary>What it threw, if that is how it ended. It has been logged.</summary>
    public Exception? Failure { get; private set; }

    bool IWait.KeepWaiting => !IsDone;

    internal IEnumerator Steps { get; }

    internal Moment Moment => _awaited is Wait wait ? wait.Moment : Moment.Frame;

    /// <summary>The scheduler's pass in which it last yielded: it does not go on in the same one.</summary>
    internal long LastPass { get; private set; }

    private bool IsDue => Time.Frame >= _earliestFrame && _awaited switch
    {
        Wait wait => Now(wait) >= _deadline,
        IWait wait => !wait.KeepWaiting,
        _ => true,
    };

    /// <summary>May be called from inside the routine: it then ends at its next yield.</summary>
    public void Stop()
    {
        if (IsDone)
            return;

        IsDone = true;
        _owner.Forget(this);
        if (!_isStepping)
            Unwind();
    }

    internal void ResumeIfDue()
    {
        if (IsDone || _isStepping)
            return;

        var ranOut = false;
        _isStepping = true;
        try
        {
            ranOut = IsDue && Advance();
        }
        catch (Exception exception)
        {
            Log.Exception(Failure = exception, _owner);
            Stop();
        }

        if (ranOut)
            Stop();
        _isStepping = false;
        if (IsDone)
            Unwind();

        // Left to the scheduler, a chain of routines would lose a frame at every link.
        if (ranOut && _follower?._awaited == this)
            _follower.ResumeIfDue();
    }

    /// <returns>Whether the last step has been taken.</returns>
    private bool Advance()
    {
        for (var steps = 0; steps < MostStepsAtOnce && !IsDone; steps++)
        {
            if (!_stack.TryPeek(out var current))
                return true;

            if (!current.MoveNext())
                (_stack.Pop() as IDisposable)?.Dispose();
            else if (current.Current is IEnumerator nested and not IWait)
                _stack.Push(nested);
            else if (current.Current is not IWait { KeepWaiting: false })
                return Await(current.Current);
        }
        return Await(null);
    }

    private bool Await(object? awaited)
    {
        _awaited = awaited;
        LastPass = Runtime.Routines.Pass;
        _earliestFrame = awaited is IWait || Moment != Moment.Frame ? Time.Frame : Time.Frame + 1;
        if (awaited is Wait wait)
            _deadline = Now(wait) + wait.Duration;
        else if (awaited is Routine other)
            other._follower ??= this;
        return false;
    }

    private static double Now(Wait wait) => wait.IsRealTime ? Time.SeenSinceStart : Time.SinceStart;

    private void Unwind()
    {
        while (_stack.TryPop(out var steps))
        {
            if (steps is IDisposable disposable)
                Guard.Raise(disposable.Dispose, _owner);
        }
    }
}
