namespace Backend.Platform.Boards;

/// <summary>A leaderboard at one moment. Ranks count from 1, for the highest score.</summary>
internal interface IBoard
{
    long Size { get; }

    IEnumerable<BoardRow> Window(long firstRank, int count);

    /// <summary>Null if the account is not on the board.</summary>
    BoardRow? RowOf(long account);
}

internal sealed record BoardRow(long Account, long Rank, double Score)
{
    public (string Name, string Value)[] Stats { get; init; } = [];

    public object Record() => new
    {
        gt = Account,
        rank = Rank,
        score = Score,
        stats = Stats.Select(stat => new { name = stat.Name, value = stat.Value }),
        columns = new { score = long.CreateSaturating(Score) },
    };
}
