namespace Engine;

internal static class Limits
{
    /// <summary>
    /// Unlike <see cref="Math.Clamp(float, float, float)"/>, it lets no NaN through: that becomes the least. Callers divide
    /// by zero, and a NaN that is stored spoils all that is ever added to it.
    /// </summary>
    public static float Within(this float value, float least, float most = float.PositiveInfinity) =>
        value > least ? Math.Min(value, most) : least;
}
