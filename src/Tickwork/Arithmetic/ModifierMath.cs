namespace Tickwork;

/// <summary>
/// How modifiers combine: lowest priority first, and among equal priorities the one gathered last first. Lines are
/// gathered in the order their modifiers were registered, and within a modifier in the order they are written.
/// </summary>
public static class ModifierMath
{
    /// <summary>No modifier makes a cycle shorter than this many seconds.</summary>
    public const double ShortestCycle = 0.000001;

    /// <summary>A payout, price or ascension power after <paramref name="gathered"/>.</summary>
    public static double ModifyValue(double value, IEnumerable<ModifierTerm> gathered) =>
        InOrder(gathered).Aggregate(value, (current, term) => Raise(current, term.Operation, term.Amount) ?? current);

    /// <summary>A cycle length in seconds after <paramref name="gathered"/>.</summary>
    public static double ModifyCycle(double seconds, IEnumerable<ModifierTerm> gathered) =>
        InOrder(gathered).Aggregate(
            seconds, (current, term) => Math.Max(Shorten(current, term.Operation, term.Amount), ShortestCycle));

    /// <summary>A line's amount at a level index; beyond the end, its last one.</summary>
    /// <exception cref="IndexOutOfRangeException">The index is negative, or the line has no amounts.</exception>
    public static double AmountAt(IReadOnlyList<double>? amounts, int index) => amounts is { Count: > 0 } && index >= 0
        ? amounts[Math.Min(index, amounts.Count - 1)]
        : throw new IndexOutOfRangeException($"A modifier line with {amounts?.Count ?? 0} amounts has none at index {index}.");

    /// <summary>One step on a value; null for an operation that does not exist.</summary>
    public static double? Raise(double value, string operation, double amount) => operation switch
    {
        ModifierOperator.PLUS => value + amount,
        ModifierOperator.MULTIPLY => value * amount,
        _ => null,
    };

    /// <summary>One step on a cycle length, where a bonus makes the number smaller. It may fall below the floor.</summary>
    public static double Shorten(double seconds, string operation, double amount) => operation switch
    {
        ModifierOperator.PLUS => seconds - amount,
        ModifierOperator.MULTIPLY => seconds / amount,
        _ => seconds,
    };

    /// <summary>Puts the line that was gathered next at its place in the order of application.</summary>
    public static void Insert<T>(List<T> ordered, T line, Func<T, int> priorityOf)
    {
        var priority = priorityOf(line);
        var index = 0;
        while (index < ordered.Count && priorityOf(ordered[index]) < priority)
            index++;
        ordered.Insert(index, line);
    }

    private static List<ModifierTerm> InOrder(IEnumerable<ModifierTerm> gathered)
    {
        List<ModifierTerm> ordered = [];
        foreach (var term in gathered)
            Insert(ordered, term, static term => term.Priority);
        return ordered;
    }
}
