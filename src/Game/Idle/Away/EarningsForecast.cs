using Tickwork;

namespace Game.Idle;

/// <summary>
/// Foretells when the automated generators will have earned an amount while the player is away. They pay only at the end of each
/// cycle, and less once a running boost is over, so an amount divided by the income of the moment would be due too early.
/// </summary>
public sealed class EarningsForecast(IContent content, BoostAd? boost)
{
    private const int Halvings = 40;

    private readonly IGenerator[] _generators = [.. Util.Automated(content)];
    private readonly (double Seconds, int Multiplier) _boost =
        boost is { endAt.IsIncomplete: true } ? (boost.endAt.SecondsFromNow, boost.multiplier) : (0, 1);

    public double SecondsToEarn(double amount)
    {
        // The earnings rise in steps, so the moment cannot be computed directly. It is searched for between two limits.
        var unboostedPerSecond = Util.AutomatedPayoutPerSecond(content) / _boost.Multiplier;
        var (tooEarly, inTime) = (0.0, amount / unboostedPerSecond + Util.GetLongestGeneratorCollectTimeInSeconds(content));
        for (var i = 0; i < Halvings; i++)
        {
            var middle = (tooEarly + inTime) / 2;
            (tooEarly, inTime) = EarnedAfter(middle) < amount ? (middle, inTime) : (tooEarly, middle);
        }

        return inTime;
    }

    private static double CyclesAfter(double seconds, IGenerator generator)
    {
        var running = Time.UtcNow - generator.generatorSavedData.startProducingTime;
        return Math.Floor((running.TotalSeconds + seconds) / generator.speed);
    }

    private double EarnedAfter(double seconds) => _generators.Sum(generator =>
    {
        var boostedCycles = CyclesAfter(Math.Min(seconds, _boost.Seconds), generator);
        return generator.payout / _boost.Multiplier
            * (CyclesAfter(seconds, generator) + (_boost.Multiplier - 1) * boostedCycles);
    });
}
