using Backend.Definitions.Collection;
using Backend.GameServer.State;
using Backend.Platform;

namespace Backend.GameServer.Market;

/// <summary>The platform's view of a player's currencies and materials. It keeps no stock of its own.</summary>
internal sealed class InventoryFeature : Feature
{
    public override void Map(PlatformRoutes routes) =>
        routes.Get("/object/inventory/{player}", call => call.AnswerWithPlayer(turn =>
        {
            turn.Player.State<InventoryState>().FetchedRevision = turn.Player.Revision;
            return Describe(turn);
        }));

    /// <summary>Sends one hint for each fetch, so a client that no longer follows the inventory gets no more.</summary>
    public override void BeforeSave(Turn turn)
    {
        var state = turn.Player.State<InventoryState>();
        if (state.FetchedRevision is not { } fetched || fetched == turn.Player.Revision)
            return;

        state.FetchedRevision = null;
        turn.Notify("inventory.refresh");
    }

    public override void ErasePersonalData(Turn turn) { }

    private static object Describe(Turn turn) => new
    {
        currencies = turn.Catalog.All<CurrencyDefinition>()
            .Select(each => new { id = each.Symbol, amount = turn.Player[each].Quantity }),
        items = turn.Catalog.All<MaterialDefinition>()
            .Select(each => new { id = each.Symbol, items = Stack(each, turn.Player) }),
    };

    private static object[] Stack(MaterialDefinition material, Player player) =>
        player[material].Quantity is > 0 and var quantity
            ? [new { id = $"{material.Id}", properties = new[] { new { name = "quantity", value = $"{quantity}" } } }]
            : [];

    [Stored("inventory")]
    private sealed class InventoryState
    {
        /// <summary>
        /// The player's revision when the inventory was last fetched; null once the client has been told of a newer.
        /// </summary>
        public long? FetchedRevision { get; set; }
    }
}
