using System.Globalization;

namespace Play.Tests.Chaos;

public sealed class ChaosTests
{
    private const string SeedsVariable = "VARROW_CHAOS_SEEDS";

    /// <summary>The variable holds one seed, or a range such as "100-199".</summary>
    public static TheoryData<int> Seeds()
    {
        var ends = (Environment.GetEnvironmentVariable(SeedsVariable) ?? "1-2").Split('-')
            .Select(text => int.Parse(text, CultureInfo.InvariantCulture)).ToArray();
        return [.. Enumerable.Range(ends[0], ends[^1] - ends[0] + 1)];
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Ten_hours_of_mishaps_neither_lose_nor_double_anything(int seed)
    {
        using var game = new ChaosGame(seed);

        try
        {
            game.Play(TimeSpan.FromHours(10));
        }
        catch (Exception finding)
        {
            Assert.Fail($"{SeedsVariable}={seed} repeats this, at {game.Now:F1} s, after " +
                $"{string.Join(", ", game.Mishaps.TakeLast(3))}:\n{finding}");
        }

        var tally = Enum.GetValues<Mishap>().ToDictionary(kind => kind, kind => game.Mishaps.Count(each => each == kind));
        TestContext.Current.TestOutputHelper!.WriteLine($"Stage {game.Operation.currentStageIndex}: {string.Join(' ', tally)}");
        Assert.All(tally, kind => Assert.True(kind.Value > 5));
        Assert.True(game.Operation.currentStageIndex >= 4);
        Assert.Contains(ChaosGame.Character.generatorUpgrades, upgrade => upgrade.Level > 1);
        Assert.All([game.Ledger.ParcelsOpened, game.Ledger.Purchases, game.Ledger.Trades], count => Assert.True(count > 3));
    }

    [Fact]
    public void One_seed_is_one_history()
    {
        Assert.Equal(History(seed: 7), History(seed: 7));

        static string History(int seed)
        {
            using var game = new ChaosGame(seed);
            game.Play(TimeSpan.FromHours(1));
            return $"{game.Now} {game.Fingerprint} {string.Join(' ', game.Mishaps)}";
        }
    }
}
