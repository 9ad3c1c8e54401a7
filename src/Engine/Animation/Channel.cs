namespace Engine.Animation;

/// <summary>A track at work: its keys, and the property that they drive.</summary>
internal abstract class Channel
{
    public abstract float End { get; }

    /// <summary>Notes the present value, to blend from.</summary>
    public abstract void Capture();

    /// <param name="weight">1 for the keys alone, 0 for the captured value.</param>
    public abstract void Apply(float time, float weight);
}

internal sealed class Channel<T>(AnimatedProperty<T> property, Keyframes<T> keys) : Channel
{
    private T _captured = default!;

    public override float End => keys.Last.Time;

    public override void Capture() => _captured = property.Value;

    // What cannot be blended changes at once: a button's picture must not lag behind the press.
    public override void Apply(float time, float weight) =>
        property.Value = Interpolation<T>.Between(_captured, keys.Evaluate(time), Interpolation<T>.Lerp is null ? 1 : weight);
}
