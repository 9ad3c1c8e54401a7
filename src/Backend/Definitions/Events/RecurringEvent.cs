using Backend.Definitions.Reading;

namespace Backend.Definitions.Events;

/// <summary>The prizes of the ranks from <paramref name="First"/> to <paramref name="Last"/>.</summary>
internal sealed record RankPrize(long First, long Last, Reward[] Rewards);

/// <summary>
/// An event that comes round for ever, at the same times for all players, and ranks them. All times are seconds.
/// </summary>
internal sealed class RecurringEvent : LiveEvent
{
    /// <summary>The client reads a range that ends here as "everybody else".</summary>
    private const int LastRank = 1_000_000;

    public RecurringEvent(Source source) : base(source)
    {
        Period = source.Integer("period");
        Offset = source.Integer("offset", min: 0);
        LeastTime = source.Integer("least_time", min: 0);
        Stories = [.. source.Children("story", atLeast: 1).Select(story => new EventStory(story, Terms))];
        Nameless = source.Localized("nameless");
        Rivals = source.Child("rivals", rivals => new Rivals(rivals)) ?? throw source.Problem("<rivals> is missing");

        var ranks = source.Children("rank", atLeast: 1);
        int[] firsts = [.. ranks.Select(rank => rank.Integer("from")), LastRank + 1];
        RankPrizes =
            [.. ranks.Select((rank, index) => new RankPrize(firsts[index], firsts[index + 1] - 1, rank.Rewards("reward")))];

        if (firsts[0] != 1 || RankPrizes.Any(prize => prize.Last < prize.First))
            throw source.Problem("the \"from\" of <rank> must begin at 1 and rise");
        if (Duration >= Period || LeastTime > Duration)
            throw source.Problem("\"least_time\" must fit into \"duration\", and that into \"period\" with time to announce it");
        RequireLasting(source, RankPrizes.SelectMany(prize => prize.Rewards));
    }

    public int Period { get; }

    /// <summary>When edition 0 began, after 1970.</summary>
    public int Offset { get; }

    /// <summary>A player who qualifies with less than this left of an edition waits for the next.</summary>
    public int LeastTime { get; }

    /// <summary>The editions take them in turn.</summary>
    public IReadOnlyList<EventStory> Stories { get; }

    /// <summary>The prizes by rank. Every rank has one.</summary>
    public IReadOnlyList<RankPrize> RankPrizes { get; }

    public Rivals Rivals { get; }

    /// <summary>What the leaderboard calls a player without a name, before their number.</summary>
    public Localized Nameless { get; }

    /// <summary>The edition that is running or announced at this time.</summary>
    public Race RaceAt(double time) => new(this, (long)Math.Floor((time - Offset - Duration) / Period) + 1);
}
