namespace Tickwork;

/// <summary>Weighted draws.</summary>
public static class IRandomWeightedExtensions
{
    public static T? GetRandomWeightedElement<T>(this IReadOnlyList<T?> list, Random? seeds = null)
        where T : class, IRandomWeighted => list.GetRandomWeightedElement((seeds ?? Random.Shared).Next());

    /// <summary>The draw includes both 0 and the total, which gives the first element one chance more than its weight.</summary>
    public static T? GetRandomWeightedElement<T>(this IReadOnlyList<T?> list, int randomSeed) where T : class, IRandomWeighted
    {
        var draw = new Random(randomSeed).Next(list.Sum(element => element?.randomWeight ?? 0) + 1);
        foreach (var element in list.OfType<T>())
        {
            draw -= element.randomWeight;
            if (draw <= 0)
                return element;
        }
        return null;
    }
}
