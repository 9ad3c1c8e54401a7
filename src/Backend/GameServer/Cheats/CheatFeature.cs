/*
 * Routes the console's actions to the cheat classes beside it, each as a GET under admin/cheats.
 * The local wrapper in Map calls RequireCheats on the turn before the handler, and the handlers
 * make no such check themselves. Seconds and InSeconds give the cheats that set timers one shared
 * reading of the same form field.
 */
using Backend.Definitions.Tutorials;
using Backend.GameServer.Tutorials;
using Backend.Http;

namespace Backend.GameServer.Cheats;

/// <summary>The requests of the developer console. Every cheat is registered here, and so passes the same check.</summary>
internal sealed class CheatFeature : Feature
{
    public override void Map(GameRoutes routes)
    {
        Cheat("grant", GrantCheats.Grant);
        Cheat("grant_multi", GrantCheats.GrantSeveral);
        Cheat("rampage", GrantCheats.GrantEverything);
        Cheat("force_collection_set", GrantCheats.RevealSet);
        Cheat("socialreward", GrantCheats.GrantFollowReward);
        Cheat("tapjoy", GrantCheats.GrantErrandReward);
        Cheat("give_idle_currency", OperationCheats.GiveIdleCurrency);
        Cheat("give_unit_target_reward", OperationCheats.GiveMilestoneReward);
        Cheat("set_stage", OperationCheats.SetStage);
        Cheat("set_ad_respawn_time", OperationCheats.SetAdTime);
        Cheat("start_pseudo_event", EventCheats.OfferStarter);
        Cheat("set_pseudo_event_end", EventCheats.SetStarterEnd);
        Cheat("seed_event_leaderboard", EventCheats.SeedLeaderboard);
        Cheat("trade_soon", TradeCheats.SetPause);
        Cheat("trade_populate", TradeCheats.Populate);
        Cheat("force_start_tutorial", ForceStartTutorial);
        // Registered on the routes directly, so neither the admin/cheats prefix nor RequireCheats
        // applies to it.
        routes.Get("diagnostic/round_trip", RoundTrip);

        void Cheat(string action, Action<GameCall> handle) => routes.Get($"admin/cheats/{action}", call =>
        {
            // Must stay ahead of the handler, which may change the player's state directly.
            call.Turn.RequireCheats();
            handle(call);
        });
    }

    public override void ErasePersonalData(Turn turn) { }

    /// <summary>The field "seconds": a month at most.</summary>
    public static int Seconds(GameCall call) => call.Form.Integer("seconds", 0, 30 * 24 * 3600);

    /// <summary>
    /// A point in time on the turn's clock: with Now at 1000 and "seconds" at 60 it is 1060, and 0
    /// gives Now itself.
    /// </summary>
    public static double InSeconds(GameCall call) => call.Turn.Now + Seconds(call);

    private static void ForceStartTutorial(GameCall call)
    {
        var (turn, symbol) = (call.Turn, call.Form.Text("symbol"));
        // A symbol without a match is refused here, before the player's progress is touched.
        var tutorial = turn.Catalog.Named<TutorialDefinition>(symbol)
            ?? throw Refusal.NotFound($"There is no tutorial {symbol}.");
        turn.Player.State<TutorialProgress>().ForceStart(tutorial);
    }

    /// <summary>Sends numbers back as they were understood. It changes nothing, so anybody may ask.</summary>
    private static void RoundTrip(GameCall call) =>
        call.Tell("numbers", call.Form.All("numbers[]").Select(text => new Form([("number", text)]).Amount("number")).ToList());
}
