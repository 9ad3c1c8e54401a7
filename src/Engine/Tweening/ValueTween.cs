using Engine.Animation;

namespace Engine.Tweening;

/// <summary>Takes one value from what it finds to an end, easing out unless told otherwise.</summary>
public sealed class ValueTween<T> : Tween
{
    private readonly Func<T> _get;
    private readonly Action<T> _set;
    private readonly Func<T, T, float, T> _path;
    private float _seconds;
    private T _start = default!;
    private bool _hasStart;

    /// <param name="path">The value for a start, the end and the progress, where that is not on the straight line between them.</param>
    public ValueTween(Func<T> get, Action<T> set, T end, float seconds, Func<T, T, float, T>? path = null)
    {
        (_get, _set, End, _seconds) = (get, set, end, Math.Max(0, seconds));
        _path = path ?? Interpolation<T>.Between;
        Ease = Ease.OutQuad;
    }

    public override float Duration => _seconds;

    /// <summary>May be changed on the way.</summary>
    public T End { get; set; }

    /// <summary>Sets out anew from the value as it is now. For what is aimed again and again, as it allocates nothing.</summary>
    public void Retarget(T end, float seconds)
    {
        _hasStart = false;
        Restart();
        (End, _seconds) = (end, Math.Max(0, seconds));
    }

    private protected override void Show(float progress, Pass pass)
    {
        if (!_hasStart)
            (_start, _hasStart) = (_get(), true);
        _set(_path(_start, End, progress));
    }

    private protected override void Undo(Pass pass)
    {
        if (_hasStart)
            _set(_start);
    }
}
