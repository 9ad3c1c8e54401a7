using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.GameServer.Replies;

namespace Backend.GameServer.Collection;

/// <summary>What a player holds: currencies, materials, agents, costumes, collectors, generator upgrades, and sets.</summary>
internal sealed class CollectionFeature : Feature
{
    private static readonly string[] Lists =
        ["wallet", "collection", "costumes", "collectors", "generator_upgrades", "materials"];

    public override void Map(GameRoutes routes) => CollectionRequests.Map(routes);

    public override void Describe(Turn turn, Replicas replicas)
    {
        // The shop and the wallet expect every currency, also one that the player has never had.
        var held = turn.Player.Holdings.Keys.Select(turn.Catalog.Find).OfType<Holdable>();
        var items = turn.Catalog.All<CurrencyDefinition>().Union(held).ToLookup(item => item.List, item => Describe(turn, item));
        foreach (var list in Lists)
            replicas.Character.List(list, items[list]);

        replicas.Character.Set(new { collection_sets = turn.Catalog.All<SetDefinition>().Select(set => new { id = set.Id }) });
    }

    public override void ErasePersonalData(Turn turn) { }

    private static Nested Describe(Turn turn, Holdable item)
    {
        var revision = turn.Player.Revision;
        return new Nested(
            item.Id,
            item.Record(turn, turn.Player[item]),
            isNew => item.Joins ? new { revision, @new = isNew } : (object)new { revision });
    }
}
