using Backend.Definitions.Reading;

namespace Backend.Definitions.Events;

/// <summary>One made-up competitor in one edition.</summary>
/// <param name="Id">Negative, so that it is no account's.</param>
/// <param name="Name">With the mark that tells it from a player's.</param>
/// <param name="FinalScore">Its score at the end.</param>
/// <param name="Pace">The power by which its score grows.</param>
internal sealed record Rival(long Id, Localized Name, double FinalScore, double Pace)
{
    /// <summary>The share of the score that grows evenly, so that nobody stands at 0 for the first day.</summary>
    private const double EvenShare = 0.001;

    /// <param name="share">How much of the race has passed, from 0 to 1.</param>
    public double ScoreAt(double share) => FinalScore * (EvenShare * share + (1 - EvenShare) * Math.Pow(share, Pace));

    /// <summary>The slope of <see cref="ScoreAt"/>.</summary>
    public double GrowthAt(double share) => FinalScore * (EvenShare + (1 - EvenShare) * Pace * Math.Pow(share, Pace - 1));
}

/// <summary>
/// The made-up competitors that fill an event's leaderboard. Their scores depend only on the authored seed, the edition and the
/// time: they never react to a player, and are the same on every backend.
/// </summary>
internal sealed class Rivals
{
    private const double SlowestPace = 4;
    private const double PaceRange = 3;

    private readonly int _seed;
    private readonly Localized[] _names;
    private readonly (int Place, double Exponent)[] _ladder;

    public Rivals(Source source)
    {
        _seed = source.Integer("seed", min: 0);
        var mark = source.Localized("mark");
        _names = [.. source.Children("rival", atLeast: 1).Select(rival => Marked(rival.Localized("name"), mark))];
        _ladder =
            [.. source.Children("rung", atLeast: 2).Select(rung => (rung.Integer("place", min: 0), rung.Number("exponent")))];

        var rises = _ladder.Zip(_ladder.Skip(1)).All(pair => pair.First.Place < pair.Second.Place);
        if (!rises || _ladder[0].Place != 0 || _ladder[^1].Place != _names.Length)
            throw source.Problem($"the places of <rung> must rise from 0 to the number of rivals, {_names.Length}");
    }

    /// <summary>Each edition deals the places on the ladder anew.</summary>
    public List<Rival> In(long edition)
    {
        return [.. Enumerable.Range(1, _names.Length).OrderBy(number => Draw(number, "form")).Select(Create)];

        Rival Create(int number, int place) => new(
            -number,
            _names[number - 1],
            Math.Pow(10, ExponentAt(place + Draw(number, "luck"))),
            SlowestPace + PaceRange * Draw(number, "pace"));

        double Draw(int number, string what)
        {
            var text = FormattableString.Invariant($"{_seed}:{edition}:{number}:{what}");
            return (uint)TextHash.Of(text) / (uint.MaxValue + 1.0);
        }
    }

    private static Localized Marked(Localized name, Localized mark) =>
        new(Localized.Languages.ToDictionary(language => language, language => $"{name[language]} ({mark[language]})"));

    private double ExponentAt(double place)
    {
        var above = Array.FindIndex(_ladder, rung => rung.Place > place);
        var (from, to) = (_ladder[above - 1], _ladder[above]);
        return double.Lerp(from.Exponent, to.Exponent, (place - from.Place) / (to.Place - from.Place));
    }
}
