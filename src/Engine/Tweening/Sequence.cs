namespace Engine.Tweening;

/// <summary>
/// Tweens and calls on one timeline: <c>new Sequence().Then(grow).With(fade).Rest(0.4f).Call(Chime).Then(shrink)</c>.
/// However long a frame is, each part begins and ends in its turn, and finds what the ones before it left.
/// Without a target of its own it ends when those of all its parts are destroyed.
/// </summary>
public sealed class Sequence : Tween
{
    private readonly record struct Part(double Start, double End, Tween Tween);

    // In the order of their starts.
    private readonly List<Part> _parts = [];
    private double _end;
    private double _latestStart;
    private double _time = double.NegativeInfinity;

    /// <summary>Where the next <see cref="Then"/> would begin.</summary>
    public override float Duration => (float)_end;

    internal override bool? IsOrphan
    {
        get
        {
            if (base.IsOrphan is { } own)
                return own;

            bool? all = null;
            for (var index = 0; index < _parts.Count && all != false; index++)
                all = _parts[index].Tween.IsOrphan ?? all;
            return all;
        }
    }

    /// <summary>Adds the tween after everything so far. Give it its delay and loops before.</summary>
    public Sequence Then(Tween tween) => Add(_latestStart = _end, tween);

    /// <summary>
    /// Together with the last <see cref="Then"/> or <see cref="Call"/>, or from the end of the last <see cref="Rest"/>.
    /// </summary>
    public Sequence With(Tween tween) => Add(_latestStart, tween);

    /// <summary>
    /// Adds the tween at a time of its own. One that is before 0 is already under way when the sequence begins.
    /// </summary>
    public Sequence At(float time, Tween tween) => Add(time, tween);

    public Sequence At(float time, Action call) => At(time, new Sequence().WhenDone(call));

    public Sequence Call(Action call) => Then(new Sequence().WhenDone(call));

    public Sequence Rest(float seconds)
    {
        _latestStart = _end += seconds.Within(0);
        return this;
    }

    /// <summary>Makes everything so far happen that much later.</summary>
    public Sequence RestFirst(float seconds)
    {
        for (var index = 0; index < _parts.Count; index++)
            _parts[index] = new Part(_parts[index].Start + seconds, _parts[index].End + seconds, _parts[index].Tween);
        (_end, _latestStart) = (_end + seconds, _latestStart + seconds);
        return this;
    }

    private protected override void Show(float progress, Pass pass) => Travel(_end * Math.Clamp(progress, 0, 1), pass);

    private protected override void Undo(Pass pass) => Travel(double.NegativeInfinity, pass);

    private Sequence Add(double start, Tween tween)
    {
        tween.JoinSequence();
        var part = new Part(start, start + tween.Length, tween);
        _parts.Insert(_parts.FindLastIndex(other => other.Start <= start) + 1, part);
        _end = Math.Max(_end, part.End);
        return this;
    }

    private void Travel(double goal, Pass pass)
    {
        // Backwards, the latest is undone first, so that the earliest has the last word.
        if (goal < _time)
        {
            _time = goal;
            for (var index = _parts.Count - 1; index >= 0 && pass.GoesOn; index--)
                Bring(_parts[index], pass);
            return;
        }

        do
        {
            _time = NextStop(goal);
            for (var index = 0; index < _parts.Count && pass.GoesOn; index++)
                Bring(_parts[index], pass);
        }
        while (_time < goal && pass.GoesOn);
    }

    /// <summary>The next time at which a part begins or ends, if that is before the goal.</summary>
    private double NextStop(double goal)
    {
        foreach (var (start, end, tween) in _parts)
        {
            foreach (var time in (ReadOnlySpan<double>)[start + tween.Delay, end])
                goal = Math.Max(0, time) > _time ? Math.Min(goal, Math.Max(0, time)) : goal;
        }
        return goal;
    }

    // Compared on the sequence's own clock, so that no rounding leaves a part just short of its beginning or its end.
    private void Bring(Part part, Pass pass) => part.Tween.Seek(
        _time >= part.End ? part.Tween.Length
        : _time >= part.Start + part.Tween.Delay ? Math.Max(_time - part.Start, part.Tween.Delay)
        : Unreached, pass);
}
