namespace Engine.Sound;

/// <summary>Levels as a mixer states them: 0 leaves a sound as it is, −6 halves it.</summary>
public static class Decibels
{
    /// <summary>The level at which, and below which, nothing is heard at all.</summary>
    public const float Silence = -80;

    public static float ToGain(float level) => level <= Silence ? 0 : MathF.Pow(10, level / 20);

    public static float FromGain(float gain) => gain > 0 ? Math.Max(Silence, 20 * MathF.Log10(gain)) : Silence;
}
