using Backend.GameServer.Rules;
using Backend.GameServer.State;
using Backend.Http;

namespace Backend.GameServer.Errands;

[Stored("errands")]
internal sealed class ErrandState
{
    /// <summary>The ids of the errands that have been handed in.</summary>
    public List<string> Paid { get; init; } = [];
}

/// <summary>The offer wall. A claim is paid as a gift, which the client shows once the player is back at the building.</summary>
internal sealed class ErrandFeature : Feature
{
    public const string GiftContext = "tapjoy";

    public override void Map(GameRoutes routes)
    {
        routes.Get("errands/list", List);
        routes.Post("errands/claim", Claim);
    }

    public override void ErasePersonalData(Turn turn) { }

    private static void List(GameCall call)
    {
        var turn = call.Turn;
        call.Tell("errands", OpenErrands(turn).Select(errand => new
        {
            key = errand.Key,
            title = errand.Title[turn.Language],
            progress = errand.ProgressOf(turn),
            target = errand.Target,
            reward = errand.Reward.Record(),
            paid = turn.Player.State<ErrandState>().Paid.Contains(errand.Key),
        }).ToList());
    }

    private static void Claim(GameCall call)
    {
        var turn = call.Turn;
        var key = call.Form.Text("errand");
        var errand = OpenErrands(turn).FirstOrDefault(each => each.Key == key)
            ?? throw Refusal.NotFound($"The errand {Refusal.Quote(key)} is not on your board.");
        var paid = turn.Player.State<ErrandState>().Paid;
        if (paid.Contains(key))
            throw Refusal.Conflict("This errand has been handed in already.");
        if (errand.ProgressOf(turn) < errand.Target)
            throw Refusal.Conflict("This errand is not done yet.");

        paid.Add(key);
        turn.SendGift(GiftContext, turn.Player.NewId(), [errand.Reward]);
        List(call);
    }

    /// <summary>The shop of a live event always leads to the board, so it is open to a player who runs one.</summary>
    private static IEnumerable<Errand> OpenErrands(Turn turn) => turn.Catalog.All<ErrandBoard>()
        .Where(board => turn.Player.Main.HasReached(board.From) || turn.Player.Operations.Count > 1)
        .SelectMany(board => board.Errands);
}
