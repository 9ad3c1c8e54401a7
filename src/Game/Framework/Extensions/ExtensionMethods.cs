namespace Game.Framework;

/// <summary>Random picks from lists, and lists that keep their order.</summary>
public static class ExtensionMethods
{
    /// <summary>An element that <see cref="SelectRandomWeighted"/> can pick.</summary>
    public interface IWeightedListItem
    {
        uint Weight { get; }
    }

    public static bool IsEmpty<T>(this IReadOnlyCollection<T> list) => list.Count == 0;

    /// <summary>The last element of a list that the caller knows not to be empty.</summary>
    public static T UnsafeLast<T>(this IReadOnlyList<T> list) => list[^1];

    public static bool Overlaps<T>(this IEnumerable<T> list, IEnumerable<T> other) => list.Any(other.Contains);

    /// <summary>Any element; the default of an empty list.</summary>
    public static T? SelectRandom<T>(this IReadOnlyList<T> list) => list.IsEmpty() ? default : list[Dice.Range(0, list.Count)];

    /// <summary>An element, the heavier the likelier. A lone element is picked even if it weighs nothing.</summary>
    public static T? SelectRandomWeighted<T>(this IReadOnlyList<T> list) where T : IWeightedListItem
    {
        if (list.Count == 1)
            return list[0];

        var total = list.Sum(item => checked((int)item.Weight));
        if (total == 0)
            return default;

        var roll = Dice.Range(0, total);
        return list.First(item => (roll -= (int)item.Weight) < 0);
    }

    public static void Shuffle<T>(this IList<T> list)
    {
        for (var n = list.Count; n > 1; n--)
        {
            var i = Dice.Range(0, n);
            (list[i], list[n - 1]) = (list[n - 1], list[i]);
        }
    }

    /// <summary>
    /// The next of <paramref name="src"/> in shuffled rounds, never the same twice in a row.
    /// <paramref name="list"/> is the caller's memory of what is still to come.
    /// </summary>
    public static T? Jukebox<T>(this List<T> list, T[]? src)
    {
        if (src is null or [])
            return default;
        if (list.IsEmpty())
            Refill();

        var next = TakeFirst();
        if (list.IsEmpty())
        {
            Refill();
            if (EqualityComparer<T>.Default.Equals(list[0], next))
                list.Add(TakeFirst());
        }
        return next;

        void Refill()
        {
            list.AddRange(src);
            list.Shuffle();
        }

        T TakeFirst()
        {
            var first = list[0];
            list.RemoveAt(0);
            return first;
        }
    }

    /// <summary>
    /// Inserts into an ascending list. The equal of an inner element is not added; the equal of either end is.
    /// </summary>
    public static void AddSorted<T>(this List<T> list, T item) where T : IComparable<T>
    {
        if (list.IsEmpty() || list[^1].CompareTo(item) <= 0)
            list.Add(item);
        else if (list[0].CompareTo(item) >= 0)
            list.Insert(0, item);
        else if (list.BinarySearch(item) is < 0 and var missing)
            list.Insert(~missing, item);
    }

    public static bool RemoveSorted<T>(this List<T> list, T item) where T : IComparable<T>
    {
        var index = list.BinarySearch(item);
        if (index >= 0)
            list.RemoveAt(index);
        return index >= 0;
    }
}
