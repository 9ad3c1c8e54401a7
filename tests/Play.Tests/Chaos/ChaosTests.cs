using System.Globalization;

namespace Play.Tests.Chaos;

public sealed class ChaosTests
{
    private const string SeedsVariable = "VARROW_CHAOS_SEEDS";
    private const int MostVisits = 150, LeastOfEachMishap = 6;

    /// <summary>The variable holds one seed, or a range such as "100-199".</summary>
    public static TheoryData<int> Seeds()
    {
        var ends = (Environment.GetEnvironmentVariable(SeedsVariable) ?? "1-2").Split('-')
            .Select(text => int.Parse(text, CultureInfo.InvariantCulture)).ToArray();
        return [.. Enumerable.Range(ends[0], ends[^1] - ends[0] + 1)];
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Weeks_of_mishaps_neither_lose_nor_double_anything(int seed)
    {
        using var game = new ChaosGame(seed);

        try
        {
            PlayForWeeks(game, new Random(seed));
        }
        catch (Exception finding)
        {
            Assert.Fail($"{SeedsVariable}={seed} repeats this, at {game.Now:F1} s, after " +
                $"{string.Join(", ", game.Mishaps.TakeLast(3))}:\n{finding}\n{game.LastRequests}");
        }

        var tally = Tally(game);
        TestContext.Current.TestOutputHelper!.WriteLine(
            $"Seed {seed}: {game.Played.TotalHours:F1} hours played, {game.Away.TotalHours:F1} away, " +
            $"stage {game.Operation.currentStageIndex}\n{string.Join(' ', tally)}\n{string.Join(' ', game.Ledger.Deeds)}");
        Assert.All(tally.Values, times => Assert.True(times >= LeastOfEachMishap));
        Assert.True(game.Operation.currentStageIndex >= 4);
        Assert.Empty(StillToDo(game));
    }

    [Fact]
    public void One_seed_is_one_history()
    {
        Assert.Equal(History(seed: 7), History(seed: 7));

        static string History(int seed)
        {
            using var game = new ChaosGame(seed);
            game.Play(TimeSpan.FromHours(1));
            game.CloseTheBooks();
            return $"{game.Now} {game.Fingerprint} {string.Join(' ', game.Mishaps)}";
        }
    }

    private static Dictionary<Mishap, int> Tally(ChaosGame game) =>
        Enum.GetValues<Mishap>().ToDictionary(kind => kind, kind => game.Mishaps.Count(each => each == kind));

    private static IEnumerable<Deed> StillToDo(ChaosGame game) => Enum.GetValues<Deed>().Where(deed =>
        game.Ledger.Deeds.GetValueOrDefault(deed) < deed switch
        {
            Deed.OpenParcel or Deed.Purchase or Deed.Trade or Deed.RaiseGenerator => 4,
            Deed.ClaimRecurringEvent => 3,
            _ => 1,
        });

    /// <summary>
    /// A long first evening, and then visits between nights, days away and one month, until all is done and has gone wrong.
    /// </summary>
    private static void PlayForWeeks(ChaosGame game, Random dice)
    {
        game.Play(TimeSpan.FromHours(2));
        var monthAfter = dice.Next(4, 12);
        for (var visit = 0; visit <= monthAfter + 2 || !IsEnough() && visit < MostVisits; visit++)
        {
            var hours = visit == monthAfter ? 32 * 24 : dice.Next(3) == 0 ? 96 * dice.NextDouble() : 6 + 10 * dice.NextDouble();
            game.Leave(TimeSpan.FromHours(hours));
            game.Play(TimeSpan.FromMinutes(dice.Next(5, 40)));
        }
        game.CloseTheBooks();

        bool IsEnough() => !StillToDo(game).Any() && Tally(game).Values.All(times => times >= LeastOfEachMishap);
    }
}
