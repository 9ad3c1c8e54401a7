using Game.Idle;
using Game.Online.Platform.Leaderboards;
using Game.Ui;

namespace Game.Live;

/// <summary>What is done with the scores of a board before it is shown.</summary>
public enum LeaderboardMode
{
    AsIs = 0,

    /// <summary>Every score is projected to the present, from the growth that its row reports.</summary>
    Extrapolate = 1,

    /// <summary>Does as <see cref="Extrapolate"/>, but takes the player's own score from the running operation.</summary>
    ExtrapolatePlusSelf = 2,
}

/// <summary>The rows of a leaderboard, as the source of a recycling list.</summary>
/// <param name="rankings">They are changed in place.</param>
/// <param name="qzid">The player's platform id.</param>
public sealed class LeaderboardListSource(List<RankEntry> rankings, long qzid, Theme? theme) : IListSource
{
    private const double DefaultBoost = 2;
    private const double DefaultBoostEnd = 1;

    public int Count => rankings.Count;

    public void ProcessRankings(LeaderboardMode mode)
    {
        if (mode == LeaderboardMode.AsIs)
            return;

        var now = (Time.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        foreach (var row in rankings)
            row.score += GrowthOf(row, now);
        if (mode == LeaderboardMode.ExtrapolatePlusSelf)
            FindOwnEntry()?.score = TickworkService.Current.ServerContent.cumulativeAmount;

        rankings.Sort((a, b) => (b.score, a.rank).CompareTo((a.score, b.rank)));
        foreach (var (index, row) in rankings.Index())
            row.rank = index + 1;
    }

    public RankEntry? FindOwnEntry() => rankings.Find(row => row.gt == qzid);

    /// <summary>-1 if the board has no row of the player.</summary>
    public int FindOwnIndex() => rankings.FindIndex(row => row.gt == qzid);

    public void SetItem(SceneObject view, int index) =>
        view.Get<LeaderboardListItem>()?.Set(rankings[index], rankings[index].gt == qzid, theme);

    private static double GrowthOf(RankEntry row, double now)
    {
        var reportedAt = row.GetDoubleStat("t", now);
        var seconds = Math.Max(0, now - reportedAt);
        var boostedSeconds = Math.Max(0, Math.Min(row.GetDoubleStat("boost_t", DefaultBoostEnd), now) - reportedAt);
        return row.GetDoubleStat("v") * (seconds + (row.GetDoubleStat("boost", DefaultBoost) - 1) * boostedSeconds);
    }
}
