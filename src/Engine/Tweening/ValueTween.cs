using Engine.Animation;

namespace Engine.Tweening;

/// <summary>Where a value is at some point of its way.</summary>
public delegate T Route<T>(T start, T end, float progress);

/// <summary>Takes one value from what it finds to an end, easing out unless told otherwise.</summary>
public sealed class ValueTween<T> : Tween
{
    private readonly Func<T> _get;
    private readonly Action<T> _set;
    private readonly Route<T> _route;
    private float _seconds;
    private T _start = default!;
    private bool _hasStart;

    /// <param name="route">Without one, the straight line.</param>
    public ValueTween(Func<T> get, Action<T> set, T end, float seconds, Route<T>? route = null)
    {
        (_get, _set, End, _seconds) = (get, set, end, seconds.Within(0));
        _route = route ?? Interpolation<T>.Between;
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
        (End, _seconds) = (end, seconds.Within(0));
    }

    private protected override void Show(float progress, Pass pass)
    {
        if (!_hasStart)
            (_start, _hasStart) = (_get(), true);
        _set(_route(_start, End, progress));
    }

    private protected override void Undo(Pass pass)
    {
        if (_hasStart)
            _set(_start);
    }
}
