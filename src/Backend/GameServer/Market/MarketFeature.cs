using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.GameServer.Payments;
using Backend.GameServer.Rules;
using Backend.GameServer.State;
using Backend.Http;
using Backend.Platform;

namespace Backend.GameServer.Market;

/// <summary>
/// Stores, and purchases for game currency. Those with a receipt or a coupon are in <see cref="PaymentsFeature"/>.
/// </summary>
internal sealed class MarketFeature : Feature
{
    public override void Map(GameRoutes routes) => routes.PostIfCurrent("resource/purchase_direct", PurchaseDirect);

    public override void Map(PlatformRoutes routes)
    {
        routes.Get("/object/commerce/{player}", call => Views(call, "scope"));
        routes.Get("/object/commerce/{player}/offers", call => Views(call, "stores"));
        routes.Get("/object/commerce/{player}/coupons/count", call =>
            call.ReadPlayer(turn => new { count = Stall.All(turn).Sum(stall => stall.Coupons) }));
        routes.Post("/object/commerce/{player}/purchase", PurchaseOnPlatform);
    }

    public override void OnLoaded(Turn turn) => Stall.All(turn).ForEach(stall => stall.CatchUp());

    public override void OnStageBegan(Turn turn, Operation operation) => Stall.Of(turn, operation)?.BeginStage();

    public override void OnJoined(Turn turn, Holdable newcomer)
    {
        if (newcomer is AgentDefinition agent)
            Stall.All(turn).ForEach(stall => stall.MakeRoomFor(agent));
    }

    public override void BeforeSave(Turn turn)
    {
        var stalls = turn.Player.State<MarketState>().Stalls;
        foreach (var ended in stalls.Keys.Except(turn.Player.Operations.Select(operation => operation.Id)).ToList())
            stalls.Remove(ended);

        foreach (var stall in Stall.All(turn))
        {
            stall.CatchUp();
            StoreViews.AnnounceChanges(turn, stall);
        }
    }

    public override void ErasePersonalData(Turn turn) { }

    private static object Views(PlatformCall call, string filter)
    {
        var symbols = call.Request.Query.Optional(filter) is { Length: > 0 } named ? named.Split(',') : null;
        return call.AnswerWithPlayer(turn => StoreViews.Describe(turn, symbols, call.Language));
    }

    private static void PurchaseDirect(GameCall call)
    {
        var (stall, ware) = Stall.Find(call.Turn, call.Form.Text("listing"), call.Form.Text("store"));
        if (ware.Price is { } price && price.Quantity > call.Query.OptionalId("price"))
            throw new Refusal(409, "PriceRisenError", $"The price has risen to {price.Quantity}.");

        stall.Charge(ware);
        call.TellContextRewards(PaymentsFeature.Context, call.Turn.Grant(ware.Goods, stall.Operation));
    }

    private static void PurchaseOnPlatform(PlatformCall call) => call.WithPlayer(turn =>
    {
        if (call.Request.Query.Text("purchaseId").Split(':') is not [var listing, var store])
            throw Refusal.Malformed("\"purchaseId\" must be a listing and a store, with a colon between them.");

        var (stall, ware) = Stall.Find(turn, listing, store);
        stall.Charge(ware);
        turn.SendGift(PaymentsFeature.Context, turn.Player.NewId(), ware.Goods, stall.Operation);
    });
}
