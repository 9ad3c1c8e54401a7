using System.Globalization;
using System.Text;
using Tickwork;

namespace Game.Idle;

/// <summary>How amounts of idle currency are written, as the game's language writes numbers, and two sums over a stage.</summary>
public static class Util
{
    private const double SmallestWithSuffix = 10_000;
    private const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>One for each power of a thousand: K, M, B, the letters that are left from C on, then AA to CZ.</summary>
    private static readonly string[] CURRENCY_SUFFIXES =
    [
        .. "KMB".Union(Letters[2..]).Select(char.ToString),
        .. Letters[..3].SelectMany(first => Letters.Select(second => $"{first}{second}")),
    ];

    /// <summary>"9999", then "10.00 K".</summary>
    public static string ToIdleCurrencyString(double value) => AppendIdleCurrency(new StringBuilder(), value).ToString();

    /// <summary>The same words without an allocation, for numbers that run.</summary>
    public static StringBuilder AppendIdleCurrency(StringBuilder words, double value)
    {
        if (value < SmallestWithSuffix)
            return words.Append((int)value);
        if (!double.IsFinite(value))
            return words.Append(value);

        var thousands = (int)Math.Log10(value) / 3;
        Span<char> figures = stackalloc char[16];
        (value / Math.Pow(10, 3 * thousands)).TryFormat(figures, out var length, "#.00", CultureInfo.CurrentCulture);
        return words.Append(figures[..length]).Append(' ').Append(CURRENCY_SUFFIXES[thousands - 1]);
    }

    /// <summary>Keeps the fraction of a small number: "1.5".</summary>
    public static string ToIdleBonusString(double value) =>
        value < SmallestWithSuffix ? value.ToString("G15", CultureInfo.CurrentCulture) : ToIdleCurrencyString(value);

    /// <summary>A whole number if one is near, else one decimal: "2" for 2.24 and "2.3" for 2.26.</summary>
    public static string ToIdleRatioString(double value)
    {
        if (!(value < SmallestWithSuffix))
            return ToIdleCurrencyString(value);

        // Adding zero turns a negative zero into a plain one.
        var whole = Math.Round(value) + 0.0;
        return Math.Abs(whole - value) < 0.25 ? ToIdleBonusString(whole) : value.ToString("F1", CultureInfo.CurrentCulture);
    }

    public static double AutomatedPayoutPerSecond(IContent content) =>
        Automated(content).Sum(generator => generator.payoutCurrencyPerSecond);

    /// <summary>The longest cycle among the automated generators; 0 if there are none.</summary>
    public static double GetLongestGeneratorCollectTimeInSeconds(IContent content) =>
        Automated(content).Select(generator => generator.speed).DefaultIfEmpty().Max();

    private static IEnumerable<IGenerator> Automated(IContent content) =>
        content.currentStage?.generators.Where(generator => generator.IsAutomated()) ?? [];
}
