/*
 * Runs the swap that an operation's market may have: the player pays the asked goods and picks one
 * of those on offer. BeforeSave opens a trade with its first offer and drops the trades of
 * operations that are gone. From then on, executing or dismissing empties the offer and sets
 * NextAt, and populating makes the next offer once that time has come. TradeState keeps the trades
 * by operation id, and Describe tells the client how each one stands.
 */
using Backend.Definitions;
using Backend.Definitions.Idle;
using Backend.Definitions.Market;
using Backend.GameServer.Market;
using Backend.GameServer.Replies;
using Backend.GameServer.Rules;
using Backend.GameServer.State;
using Backend.Http;

namespace Backend.GameServer.Trades;

/// <summary>An operation's trade. The first offer is made when its gate opens; the client asks for each further one.</summary>
internal sealed class TradeFeature : Feature
{
    /// <summary>
    /// The client has no state for "not open yet", so that is described as a pause longer than any game is left open.
    /// </summary>
    private const double UntilItOpens = 3650 * TimeSpan.SecondsPerDay;

    public override void Map(GameRoutes routes)
    {
        routes.Post("trade/populate", Populate);
        routes.PostIfCurrent("trade/execute", Execute);
        routes.PostIfCurrent("trade/dismiss", Dismiss);
    }

    public override void Describe(Turn turn, Replicas replicas)
    {
        foreach (var operation in turn.Player.Operations)
        {
            if (operation.Definition.Market?.Swap is not { } swap)
                continue;

            // Null until BeforeSave has opened the trade. Once there is one, next_in never falls
            // below 0: with NextAt 1000, a turn at 940 tells 60 and one at 1010 tells 0.
            var trade = turn.Player.State<TradeState>().Trades.GetValueOrDefault(operation.Id);
            var offer = OfferOf(trade);
            replicas.Of(operation).Nest("trade", new Nested(operation.Id, new
            {
                state = offer is null ? "Empty" : "Populated",
                next_in = trade is null ? UntilItOpens : Math.Max(0, trade.NextAt - turn.Now),
                cooldown = swap.Wait.For(turn.Player),
                ask = offer is null ? null : Record(offer.Ask),
                receives = offer?.Receives.Select(Record) ?? [],
            }));
        }
    }

    public override void BeforeSave(Turn turn)
    {
        var player = turn.Player;
        var trades = player.State<TradeState>().Trades;
        // The list is finished before the first removal, so the dictionary is not changed while
        // its keys are being walked.
        foreach (var ended in trades.Keys.Except(player.Operations.Select(operation => operation.Id)).ToList())
            trades.Remove(ended);

        // Only operations without a trade are looked at, so a gate that closes again does not take
        // an opened trade away.
        foreach (var operation in player.Operations.Where(operation => !trades.ContainsKey(operation.Id)))
        {
            if (operation.Definition.Market?.Swap is { } swap && IsOpen(swap, player))
                trades[operation.Id] = new Trade { Offer = TradeOffers.Make(turn, operation, swap) };
        }
    }

    public override void ErasePersonalData(Turn turn) { }

    /// <summary>
    /// A swap that lists no goods to give depends on its gate alone.
    /// </summary>
    private static bool IsOpen(SwapDefinition swap, Player player) =>
        swap.Gate.IsOpenTo(player) && (swap.Gives ?? []).All(goods => player.MayBeSold(goods.Resource));

    /// <summary>
    /// An offer that is not intact counts as none everywhere: it is described as empty, cannot be
    /// executed, and is replaced when the client next populates.
    /// </summary>
    private static TradeOffer? OfferOf(Trade? trade) => trade?.Offer is { IsIntact: true } offer ? offer : null;

    private static object Record(Reward goods) => new { id = goods.Resource.Id, amount = goods.Quantity };

    private static void Populate(GameCall call)
    {
        var (operation, swap, trade) = Find(call);
        // The wait matters only while there is no offer; one that stands is sent whatever the
        // time.
        if (OfferOf(trade) is null && !Countdown.HasEnded(trade.NextAt, call.Turn.Now))
            throw Refusal.Conflict("The next trade is not here yet.");

        // A standing offer is kept, so asking again cannot roll for better goods.
        trade.Offer = OfferOf(trade) ?? TradeOffers.Make(call.Turn, operation, swap);

        // A client whose first request got no answer asks again, and by then nothing changes that would be sent.
        call.Update("trade_status", new
        {
            id = operation.Id,
            state = "Populated",
            ask = Record(trade.Offer.Ask),
            receives = trade.Offer.Receives.Select(Record),
        });
    }

    private static void Execute(GameCall call)
    {
        var turn = call.Turn;
        var (operation, swap, trade) = Find(call);
        operation.RequireRunning(turn.Now);
        // Taken before the index is read, because the offer sets its range: with three goods to
        // receive, 0 to 2.
        var offer = TakeOffer(turn, trade, swap.Wait.For(turn.Player));
        var chosen = offer.Receives[call.Form.Integer("index", 0, offer.Receives.Count - 1)];

        // Paying comes before granting, so the goods received cannot help to pay their own price.
        turn.Pay(offer.Ask);
        operation.Count(GoalType.CompleteTrades, 1);
        call.TellRewardList("rewards", turn.Grant([chosen], operation));
    }

    private static void Dismiss(GameCall call)
    {
        var (_, swap, trade) = Find(call);
        // Declining has a pause of its own, unlike the one after a trade, which is worked out for
        // the player.
        TakeOffer(call.Turn, trade, swap.WaitAfterDeclining);
    }

    /// <summary>
    /// Clears the offer and starts the pause together, so an offer serves once and a second request
    /// is refused. With a pause of 600 at time 1000, the next offer can be made from 1600.
    /// </summary>
    private static TradeOffer TakeOffer(Turn turn, Trade trade, int pause)
    {
        var offer = OfferOf(trade) ?? throw Refusal.Conflict("No trade is on offer.");
        trade.Offer = null;
        trade.NextAt = turn.Now + pause;
        return offer;
    }

    /// <summary>
    /// Gives the handlers a swap and a trade that exist, and refuses operations whose trade
    /// BeforeSave has not opened yet.
    /// </summary>
    public static (Operation Operation, SwapDefinition Swap, Trade Trade) Find(GameCall call)
    {
        var operation = call.Turn.Operation(call.Form.Id("id"));
        return operation.Definition.Market?.Swap is { } swap
            && call.Turn.Player.State<TradeState>().Trades.TryGetValue(operation.Id, out var trade)
                ? (operation, swap, trade)
                : throw Refusal.Conflict("Trades have not opened in this operation.");
    }
}
