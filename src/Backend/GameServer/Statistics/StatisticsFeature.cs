/*
 * Keeps the time of a player's last log-in and a count of events entered, and reports them on
 * request. The hooks change the state during a turn; Report only reads it, and adds figures from
 * the player and the till_sales table.
 */
using Backend.GameServer.State;

namespace Backend.GameServer.Statistics;

[Stored("statistics")]
internal sealed class StatisticsState
{
    /// <summary>
    /// In seconds; 0 until a log-in has set it.
    /// </summary>
    public double LastLogInAt { get; set; }

    public int EventsEntered { get; set; }
}

/// <summary>The lifetime figures of a player, which the client passes to its usage statistics.</summary>
internal sealed class StatisticsFeature : Feature
{
    public override void Map(GameRoutes routes) => routes.Get("user/fetch_player_stats", Report);

    public override void OnLogIn(Turn turn) => turn.Player.State<StatisticsState>().LastLogInAt = turn.Now;

    public override void OnStageBegan(Turn turn, Operation operation)
    {
        // Counts an event at its first stage only: when the player goes on to the second, the
        // index is 1 and nothing is added.
        if (operation.Definition != turn.Catalog.Main && operation.StageIndex == 0)
            turn.Player.State<StatisticsState>().EventsEntered++;
    }

    public override void ErasePersonalData(Turn turn) { }

    /// <summary>The spending is always 0, because the till takes no money.</summary>
    private static void Report(GameCall call)
    {
        var player = call.Turn.Player;
        var state = player.State<StatisticsState>();
        // Times are kept in seconds but told in milliseconds, so 1000.5 goes out as 1000500. Sales
        // count only once granted, and completed_ops looks at the main operation alone.
        call.Tell("stats", new
        {
            date_install = (long)(player.JoinedAt * 1000),
            date_session = (long)(state.LastLogInAt * 1000),
            spend_total = 0,
            spend_28d = 0,
            purchases_total = call.Db.Value<long>($"SELECT COUNT(*) FROM till_sales WHERE account = {player.Id} AND granted"),
            events_entered = state.EventsEntered,
            completed_ops = player.Main.HighestCompleted,
        });
    }
}
