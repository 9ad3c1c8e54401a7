using Backend.Definitions.Collection;
using Backend.Definitions.Market;
using Backend.GameServer.State;
using Backend.Http;

namespace Backend.GameServer.Loot;

/// <summary>Tells the odds of a loot box, as they stand for this player now.</summary>
internal sealed class LootFeature : Feature
{
    public override void Map(GameRoutes routes) => routes.Post("resource/drop_rates", TellDropRates);

    public override void ErasePersonalData(Turn turn) { }

    private static void TellDropRates(GameCall call)
    {
        var symbol = call.Form.Text("symbol");
        var player = call.Turn.Player;
        var parcel = call.Turn.Catalog.Find(symbol) as ParcelDefinition
            ?? throw Refusal.NotFound($"There is no loot box {Refusal.Quote(symbol)}.");

        // The request names no operation, so it is the one that sells this box. Prizes are opened in the main one.
        var operation = player.Operations.Find(each => Sells(each, parcel)) ?? player.Main;
        call.Tell("drop_rates", parcel.DropsFor(player, operation).Select(drop => drop.Record(call.Turn.Language)));
    }

    private static bool Sells(Operation operation, ParcelDefinition parcel) => (operation.Definition.Market?.Stores ?? [])
        .SelectMany(store => store.Listings)
        .SelectMany(listing => listing.Editions)
        .Any(edition => edition.Goods.Any(goods => goods.Resource == parcel));
}

/// <summary>Whom shards may go to.</summary>
internal static class ShardRules
{
    /// <summary>Whether the player owns it, and it is below its top level.</summary>
    public static bool CanRaise(this Player player, Upgradable item) =>
        player[item].Level is > 0 and var level && level < item.TopLevel;

    /// <summary>Whether it can be raised, and takes more of its shards for that than the player has.</summary>
    public static bool LacksShards(this Player player, Upgradable item) => player.CanRaise(item)
        && item.CostAfter(player[item].Level)!.Any(cost => cost.Resource == item && cost.Quantity > player[item].Quantity);
}
