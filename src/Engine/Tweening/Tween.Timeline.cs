using Engine.Animation;

namespace Engine.Tweening;

public abstract partial class Tween
{
    /// <summary>
    /// The time before a tween begins. It is not 0, so that what happens at 0 happens once, on arriving there.
    /// </summary>
    private protected const double Unreached = -1;

    // Seconds since the end of the delay, over all loops.
    private double _progress = Unreached;
    private int _interruptions;

    /// <summary>Goes to a time counted from before the delay, by way of the end of every loop between.</summary>
    internal void Seek(double time, Pass pass)
    {
        var isOutermost = pass.Outermost == this;
        var (from, to) = (_progress, time < Delay ? Unreached : time >= Length ? Span : time - Delay);
        if (IsOrphan == true || to == from && (to == Unreached || !isOutermost))
            return;

        _progress = to;
        var (loop, last) = (LoopAt(from), LoopAt(to));
        for (; loop != last && pass.GoesOn; loop += Math.Sign(last - loop))
            LeaveLoop(loop, forwards: last > loop, pass);
        if (pass.GoesOn)
            ShowLoop(last, to == Unreached ? Unreached : to >= Span ? Duration : to - last * (double)Duration, pass);
        if (pass.GoesOn)
            Guard.Raise(Moved, Owner);
        if (!pass.GoesOn)
            return;

        // Only an endless tween that is being finished is at its end without being at the end of its span.
        var wasComplete = IsComplete;
        IsComplete = to >= Span || isOutermost && !IsPlaying && to != Unreached;
        if (!IsComplete || wasComplete)
            return;

        IsPlaying = false;
        if (pass.Callbacks == Callbacks.All || isOutermost && pass.Callbacks == Callbacks.Completion)
            Guard.Raise(Completed, Owner);
    }

    /// <param name="progress">Eased: 0 at the start of a loop, 1 at its end, and perhaps beyond either.</param>
    private protected abstract void Show(float progress, Pass pass);

    /// <summary>Puts back what was there before it began.</summary>
    private protected abstract void Undo(Pass pass);

    /// <summary>The moment between two loops belongs to the earlier one.</summary>
    private long LoopAt(double progress) =>
        progress <= 0 ? 0 : Math.Clamp((long)Math.Ceiling(progress / Duration - 1e-9) - 1, 0, Loops - 1);

    private void LeaveLoop(long loop, bool forwards, Pass pass)
    {
        ShowLoop(loop, forwards ? Duration : 0, pass);
        if (forwards && !IsYoyo && pass.GoesOn)
            Undo(pass);
    }

    private void ShowLoop(long loop, double time, Pass pass)
    {
        var isWayBack = IsYoyo && loop % 2 == 1;
        var part = Duration > 0 ? (float)(time / Duration) : 1;
        if (time == Unreached || isWayBack && part >= 1)
            Undo(pass);
        else
            Show(Ease.At(isWayBack ? 1 - part : part), pass);
    }

    /// <summary>
    /// One move along a timeline. A callback that stops, rewinds or finishes the outermost tween cuts it short.
    /// </summary>
    internal readonly struct Pass(Tween outermost, Callbacks callbacks)
    {
        private readonly int _interruptions = outermost._interruptions;

        public Tween Outermost => outermost;

        public Callbacks Callbacks => callbacks;

        public bool GoesOn => outermost._interruptions == _interruptions;
    }
}
