using Engine.Animation;

namespace Game.Ui;

public interface ITweenData<out T>
{
    T Evaluate(float t);
}

/// <summary>
/// Moves one value from a start to an end along a curve, which may overshoot. A state has it as a description of where the value
/// should go; an animator copies that into one of its own, which runs.
/// </summary>
public abstract class AbstractTweenData<T> : ITweenData<T> where T : struct
{
    /// <summary>The value at the start. It is never authored: a state sets out from wherever the value is.</summary>
    public T start;

    [Authored] public T end;

    public bool isEnabled;

    /// <summary>The way from start to end, over the state's length, taken as 1.</summary>
    [Authored] public Curve curve = Curve.Linear;

    public virtual T Evaluate(float t) => Interpolation<T>.Between(start, end, curve.Evaluate(t));

    public void CopyTo(AbstractTweenData<T> other, T startOverride)
    {
        other.start = startOverride;
        other.end = end;
        other.isEnabled = isEnabled;
        other.curve = curve;
    }

    /// <summary>Turns, from where it is at <paramref name="t"/>, to the next state's end, or else back to rest.</summary>
    /// <param name="initial">The value at rest.</param>
    public void UpdateTo(AbstractTweenData<T>? nextData, T initial, Curve backoff, float t)
    {
        if (nextData is { isEnabled: true })
        {
            nextData.CopyTo(this, isEnabled ? Evaluate(t) : initial);
        }
        else if (isEnabled)
        {
            start = Evaluate(t);
            end = initial;
            curve = backoff;
        }
    }

    public override string ToString() => $"{GetType().Name} isEnabled={isEnabled}" + (isEnabled ? $" {start} -> {end}" : "");
}
