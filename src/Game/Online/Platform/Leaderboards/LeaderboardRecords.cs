/*
 * Holds the leaderboard replies: LeaderboardService unwraps the response to its view, and indexes
 * the rows by player when it looks up single ones.
 */
using System.Globalization;

namespace Game.Online.Platform.Leaderboards;

public sealed class LeaderBoardV2ViewResponse
{
    public LeaderBoardView lb = new();
}

/// <summary>Some rows of a board, in the order of their ranks.</summary>
public sealed class LeaderBoardView
{
    public long boardsize;
    public RankEntry? rankgt;
    public List<RankEntry> rankings = [];

    public Dictionary<long, RankEntry> ToDictionary() => rankings.ToLatest(row => row.gt, row => row);
}

/// <summary>One player's row on a board.</summary>
public sealed class RankEntry
{
    /// <summary>The player's gamer tag.</summary>
    public long gt;

    public long rank;
    public double score;
    public RankEntryStat[] stats = [];
    public RankEntryColumns columns = new();

    /// <summary>
    /// RankEntryStat is a struct, so a name that is not found yields its default, whose value is
    /// null, and nothing throws.
    /// </summary>
    public string? GetStat(string name) => Array.Find(stats, stat => stat.name == name).value;

    /// <summary>
    /// A missing or unreadable stat gives the fallback. The invariant culture reads "1.5" alike on
    /// every device.
    /// </summary>
    public double GetDoubleStat(string name, double fallback = 0) =>
        double.TryParse(GetStat(name), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : fallback;
}

public readonly record struct RankEntryStat(string name, string value);

public sealed record RankEntryColumns(long score = 0);
