namespace Engine.Animation;

/// <summary>
/// The values between two values, for every type that has any. Nothing is clamped, so that an ease may overshoot.
/// </summary>
public static class Interpolation<T>
{
    /// <summary>Null for what can only be one thing or another: a switch, a word, a picture.</summary>
    public static Func<T, T, float, T>? Lerp { get; } = (Func<T, T, float, T>?)(default(T) switch
    {
        float => float.Lerp,
        double => (double from, double to, float t) => double.Lerp(from, to, t),
        int => (int from, int to, float t) => (int)Math.Round(double.Lerp(from, to, t)),
        Vector2 => new Func<Vector2, Vector2, float, Vector2>(Vector2.Lerp),
        Vector3 => new Func<Vector3, Vector3, float, Vector3>(Vector3.Lerp),
        Vector4 => new Func<Vector4, Vector4, float, Vector4>(Vector4.Lerp),
        Color => Color.Lerp,
        Edges => (Edges from, Edges to, float t) => new Edges(
            float.Lerp(from.Left, to.Left, t), float.Lerp(from.Top, to.Top, t),
            float.Lerp(from.Right, to.Right, t), float.Lerp(from.Bottom, to.Bottom, t)),
        _ => (Delegate?)null,
    });

    /// <summary>
    /// Exact at both ends, and without a tremor between equal values. What has nothing between changes at the end.
    /// </summary>
    public static T Between(T from, T to, float t) =>
        t == 1 || EqualityComparer<T>.Default.Equals(from, to) ? to
        : Lerp is null ? from
        : Lerp(from, to, t);
}
