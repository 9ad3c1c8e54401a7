using Engine.Animation;

namespace Engine.Widgets;

/// <summary>The way of one property to a value that is given as text, or back to where it was at rest.</summary>
internal abstract class LookBlend
{
    public static LookBlend For(AnimatedProperty property) =>
        (LookBlend)Activator.CreateInstance(typeof(LookBlend<>).MakeGenericType(property.Type), property)!;

    /// <exception cref="FormatException">It is no value of the property.</exception>
    public abstract void Prepare(string value);

    /// <param name="value">Null for the value at rest.</param>
    public abstract void Start(string? value, float seconds);

    /// <returns>Whether there is still some way to go.</returns>
    public abstract bool Advance(float seconds, Ease ease);
}

internal sealed class LookBlend<T>(AnimatedProperty<T> property) : LookBlend
{
    private readonly Dictionary<string, T> _values = [];
    private T _rest = default!, _from = default!, _to = default!;
    private float _elapsed, _length;
    private bool _isMoving, _isAway;

    public override void Prepare(string value)
    {
        if (!_values.ContainsKey(value))
            _values[value] = Keyframes<T>.ReadKeys(value)[0].Value;
    }

    public override void Start(string? value, float seconds)
    {
        if (value is not null)
            Prepare(value);

        // Noted anew each time, as code may have given the property another value meanwhile.
        if (!_isAway && !_isMoving)
            _rest = property.Value;

        (_from, _to) = (property.Value, value is null ? _rest : _values[value]);
        (_elapsed, _length) = (0, Interpolation<T>.Lerp is null ? 0 : seconds);
        (_isMoving, _isAway) = (true, value is not null);
    }

    public override bool Advance(float seconds, Ease ease)
    {
        if (!_isMoving)
            return false;

        _isMoving = (_elapsed += seconds) < _length;
        property.Value = _isMoving ? Interpolation<T>.Between(_from, _to, ease.At(_elapsed / _length)) : _to;
        return _isMoving;
    }
}
