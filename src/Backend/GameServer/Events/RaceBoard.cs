using System.Globalization;
using Backend.Definitions;
using Backend.Definitions.Events;
using Backend.Platform.Boards;
using Backend.Platform.Social;
using Backend.Storage;
using Microsoft.Data.Sqlite;

namespace Backend.GameServer.Events;

/// <summary>
/// The leaderboard of one edition: its rivals, and every account that has entered. An account's row holds a score, its time and
/// its growth. Rows are ranked by the projection that the client makes of these, so nobody need be online to move up.
/// </summary>
internal sealed class RaceBoard(Transaction db, Race race, double now, string language = Localized.DefaultLanguage) : IBoard
{
    private readonly string _id = race.Id;

    private readonly double _time = Math.Clamp(now, race.Start, race.End);

    public long Size => RivalRows.Count + db.Value<long>($"SELECT count(*) FROM race_scores WHERE board = {_id}");

    private bool IsOver => _time >= race.End;

    private List<Standing> RivalRows => field ??= [.. race.Event.Rivals.In(race.Number).Select(StandingOf)];

    public void Record(long account, double score, double perSecond) => db.Execute($"""
        INSERT INTO race_scores VALUES ({_id}, {account}, {score}, {perSecond}, {now}, {now})
        ON CONFLICT DO UPDATE SET score = excluded.score, rate = excluded.rate, time = excluded.time
        """);

    /// <summary>
    /// Some rows of the board. On a tie an account comes before a rival, and the earlier entry before the later.
    /// </summary>
    public IEnumerable<BoardRow> Window(long firstRank, int count)
    {
        var accounts = db.Query($"""
            SELECT account, score, rate, time, projected,
                (SELECT value FROM stats WHERE account = top.account AND scope = 'game.public' AND key = 'alias')
            FROM (
                SELECT *, score + rate * max(0, {_time} - time) AS projected FROM race_scores WHERE board = {_id}
                ORDER BY projected DESC, entered, account LIMIT {firstRank - 1 + count}) AS top
            ORDER BY projected DESC, entered, account
            """, row => StandingOf(row, row.IsDBNull(5) ? null : row.GetString(5)));

        return accounts.Concat(RivalRows)
            .OrderByDescending(standing => standing.Projected)
            .Index()
            .Skip(int.CreateSaturating(firstRank - 1))
            .Take(count)
            .Select(placed => RowOf(placed.Item, placed.Index + 1));
    }

    public BoardRow? RowOf(long account)
    {
        var rows = db.Query($"""
            SELECT account, score, rate, time, score + rate * max(0, {_time} - time), entered
            FROM race_scores WHERE board = {_id} AND account = {account}
            """, row => (Standing: StandingOf(row, Aliases.Of(db, account)), Entered: row.GetDouble(5)));
        if (rows is not [var (own, entered)])
            return null;

        var accountsAhead = db.Value<long>($"""
            SELECT count(*) FROM race_scores WHERE board = {_id}
            AND (score + rate * max(0, {_time} - time), {entered}, {account}) > ({own.Projected}, entered, account)
            """);
        return RowOf(own, accountsAhead + RivalRows.Count(rival => rival.Projected > own.Projected) + 1);
    }

    private static string TextOf(double number) => number.ToString("R", CultureInfo.InvariantCulture);

    private BoardRow RowOf(Standing standing, long rank) => new(standing.Id, rank, IsOver ? standing.Projected : standing.Score)
    {
        Stats = [("alias", standing.Alias), ("v", TextOf(IsOver ? 0 : standing.PerSecond)), ("t", TextOf(standing.Time))],
    };

    private Standing StandingOf(SqliteDataReader row, string? alias)
    {
        var account = row.GetInt64(0);
        var name = alias ?? FormattableString.Invariant($"{race.Event.Nameless[language]} {account}");
        return new Standing(account, name, row.GetDouble(1), row.GetDouble(2), row.GetDouble(3), row.GetDouble(4));
    }

    private Standing StandingOf(Rival rival)
    {
        var share = (_time - race.Start) / race.Event.Duration;
        var score = rival.ScoreAt(share);
        return new Standing(rival.Id, rival.Name[language], score, rival.GrowthAt(share) / race.Event.Duration, _time, score);
    }

    private sealed record Standing(long Id, string Alias, double Score, double PerSecond, double Time, double Projected);
}
