/*
 * Reopens or re-times the starter event by writing the state from which EventCalendar works out
 * whether it is on and when it ends. OfferStarter opens the offer; SetStarterEnd then moves the
 * end of that offer or, once entered, of the event's operation. Both refuse before they write
 * anything.
 */
using Backend.Definitions.Events;
using Backend.GameServer.Events;
using Backend.Http;

namespace Backend.GameServer.Cheats;

/// <summary>Cheats on live events.</summary>
internal static class EventCheats
{
    /// <summary>Offers the starter event now, also to a player who has not come that far or has played it already.</summary>
    public static void OfferStarter(GameCall call)
    {
        var (turn, symbol) = (call.Turn, call.Form.Text("symbol"));
        var starter = turn.Catalog.All<StarterEvent>().FirstOrDefault() ?? throw Refusal.NotFound("There is no starter event.");
        // Takes the full symbol or the part after its last dot: "a.b.c" answers to "c" too.
        if (symbol != starter.Operation.Symbol && symbol != starter.Operation.Symbol.Split('.')[^1])
            throw Refusal.NotFound($"The starter event is {starter.Operation.Symbol.Split('.')[^1]}.");
        if (turn.Player.Operations.Count > 1)
            throw Refusal.Conflict("Finish the event that you are playing first.");

        var state = turn.Player.State<EventState>();
        // While this is set, Starter() returns null and the offer's end is ignored.
        state.HasClaimedStarter = false;
        state.StarterOfferEndsAt = turn.Now + starter.Duration;
    }

    public static void SetStarterEnd(GameCall call)
    {
        var turn = call.Turn;
        // Negated rather than written as <=, because a comparison with a null end is false and
        // would let it pass.
        if (turn.Starter() is not { } starter || !(turn.StarterEndsAt() > turn.Now))
            throw Refusal.Conflict("The starter event is not running.");

        // StarterEndsAt prefers the operation's end, so changing the offer would have no effect
        // here.
        if (turn.Player.OperationOf(starter) is { } operation)
            operation.EndsAt = CheatFeature.InSeconds(call);
        else
            turn.Player.State<EventState>().StarterOfferEndsAt = CheatFeature.InSeconds(call);
    }

    public static void SeedLeaderboard(GameCall call) =>
        throw Refusal.Conflict("There is nothing to seed: every board has its rivals from the start.");
}
