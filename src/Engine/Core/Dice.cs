namespace Engine;

/// <summary>The shared random source. It comes from the host, so that one seed is one history.</summary>
public static class Dice
{
    public static Random Source { get; set; } = new();

    /// <summary>
    /// A number from <paramref name="min"/> up to, but not including, <paramref name="max"/>; <paramref name="min"/> if there
    /// is nothing between.
    /// </summary>
    public static int Range(int min, int max) => max > min ? Source.Next(min, max) : min;

    public static float Range(float min, float max) => float.Lerp(min, max, Source.NextSingle());

    /// <summary>An index below <paramref name="count"/>, and not the same as last time if there is another.</summary>
    public static int Another(int count, int last) => Range(0, count) is var index && index != last ? index : (last + 1) % count;

    public static T Pick<T>(IReadOnlyList<T> choices) => choices[Source.Next(choices.Count)];
}
