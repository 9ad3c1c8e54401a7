using Game.Currency;
using Game.Online.Platform.Events;
using Game.Online.Resources;
using Game.Rewards.Core.Loot;

namespace Game.Live;

/// <summary>What the game asks of a live event, whether the platform runs it or the game server.</summary>
public static class EventExtensions
{
    internal const string MainPhase = "main";
    internal const string ContentRule = "content";

    public static bool IsAnnounce(this EventView view) => view.currentPhase?.name == "announce";

    public static bool IsMain(this EventView view) => view.currentPhase?.name == MainPhase;

    /// <summary>The platform assigns a leaderboard when the player enters.</summary>
    public static bool IsEntered(this EventView view) => !string.IsNullOrEmpty(view.leaderboardId);

    public static string Summary(this EventView? view) => view is null
        ? "none"
        : $"<Id: {view.id} Phase: {view.currentPhase?.name} "
            + $"TimeRemaining: {view.endTime.FormatSecondsFromNow()} Rank: {view.rank}>";

    public static string? GetRuleFromPhase(this EventPhase phase, string key) =>
        phase.rules.Find(rule => rule.rule == key)?.value;

    /// <summary>The value from the last phase that has the rule.</summary>
    public static string? GetRule(this EventView view, string key) =>
        view.allPhases.Select(phase => phase.GetRuleFromPhase(key)).LastOrDefault(value => value is not null);

    /// <summary>The symbol of the event's operation.</summary>
    public static string? GetContentSymbol(this EventView view) => view.GetRule(ContentRule);

    /// <summary>The symbol of the event's story.</summary>
    public static string? GetPlotpointSymbol(this EventView view) => view.GetRule("story_plotpoints");

    /// <summary>Begins to fetch the rewards' definitions, which their views expect to find in the cache.</summary>
    public static void PrimeRewards(this IEnumerable<EventReward> rewards, ResourceCache? cache = null)
    {
        foreach (var reward in rewards)
            reward.PrimeRewards(cache ?? ResourceCache.Current);
    }

    /// <inheritdoc cref="PrimeRewards(IEnumerable{EventReward}, ResourceCache?)"/>
    public static void PrimeRewards(this EventReward reward, ResourceCache cache)
    {
        foreach (var obtain in reward.obtain)
            cache.FetchBySymbol(obtain.symbol, null);
    }

    public static bool HasEarnedAnyThreshold(this EventView view) => view.scoreRewards is [{ earned: true }, ..];

    public static bool AnyRewardsClaimed(this EventView view) =>
        view.scoreRewards is [{ claimed: true }, ..] || view.rankRewards.Exists(reward => reward.claimed);

    /// <summary>
    /// Adds up what there is of each currency: the prizes and the leftover event currency may both be paid in brass.
    /// </summary>
    public static GrantableReward[] WithCurrenciesMerged(this GrantableReward[] rewards) =>
    [
        .. rewards.GroupBy(reward => reward.Resource as CurrencyArchetype ?? (object)reward).Select(kind => kind.Aggregate(
            (sum, next) => new() { id = sum.id, Resource = sum.Resource, quantity = sum.quantity + next.quantity })),
    ];

    /// <summary>Where one of the two is empty, the result is the other itself.</summary>
    public static GrantableReward[] Concat(this GrantableReward[]? a, GrantableReward[]? b) => (a, b) switch
    {
        ({ Length: > 0 }, { Length: > 0 }) => [.. a, .. b],
        ({ Length: > 0 }, _) => a,
        _ => b ?? [],
    };
}
