/*
 * Plays one seeded game until six events are over, then asks the rulebook what each noted score
 * and rank earned and compares those sums with what the player holds. A prize paid twice or lost
 * shows up as a difference in the totals.
 */
using Game.Currency;
using Varrow.Tools.Climb;

namespace Play.Tests.Chaos;

public sealed class EventChaosTests
{
    private readonly Rulebook _rules = new();

    [Theory]
    [MemberData(nameof(ChaosTests.Seeds), MemberType = typeof(ChaosTests))]
    public void Over_five_weeks_of_mishaps_every_event_pays_its_prizes_exactly_once(int seed)
    {
        using var game = new EventChaosGame(seed);
        game.Play(events: 6);

        var due = game.Results.SelectMany(result => PrizesOf(result.Key, result.Value.Score, result.Value.Rank)).ToList();
        var owner = ScreenlessGame.Character;
        TestContext.Current.TestOutputHelper!.WriteLine($"{string.Join(' ', game.Results)}, {game.Mishaps.Count} mishaps");
        Assert.Equal(Due("sunstone"), owner.wallet.Single(each => each.Archetype!.symbol == CurrencySymbols.Hard).quantity);
        Assert.Equal(Due("button") + Due("ribbon") + Due("feather"), owner.materials.Sum(material => material.quantity));
        Assert.Empty(owner.collectors);
        // Without a sunstone prize and ten mishaps, the equalities above could hold with zero on
        // both sides and prove nothing.
        Assert.True(Due("sunstone") > 0 && game.Mishaps.Count >= 10);

        int Due(string id) => due.Where(prize => prize.Id == id).Sum(prize => prize.Quantity);
    }

    /// <summary>
    /// The noted id "pseudo_event" is priced as first_spark, any other as a regatta.
    /// </summary>
    private IEnumerable<(string Id, int Quantity)> PrizesOf(string eventId, double score, long rank) =>
        Rulebook.Prizes(_rules[eventId == "pseudo_event" ? "first_spark" : "regatta"], score, rank);
}
