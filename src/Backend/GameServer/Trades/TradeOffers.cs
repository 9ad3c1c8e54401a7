using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Market;
using Backend.GameServer.Loot;
using Backend.GameServer.State;

namespace Backend.GameServer.Trades;

/// <summary>
/// Makes up a trade: it asks for shards that are of no use in this stage, and offers what brings the next level nearest.
/// </summary>
internal static class TradeOffers
{
    public static TradeOffer Make(Turn turn, Operation operation, SwapDefinition swap)
    {
        var stage = operation.Stage;
        if (swap.Gives is { } choices)
            return new TradeOffer(swap.Asks.In(stage), [.. choices.Select(goods => goods.In(stage))]);

        var player = turn.Player;
        var helpers = stage.Rooms.SelectMany(room => room.Generator.Agents).Distinct().ToList();
        var spare = operation.Definition.Agents.Except(helpers)
            .Where(agent => player[agent].Quantity >= Lot(agent).Quantity)
            .MaxBy(agent => (double)player[agent].Quantity / agent.Lot);

        var receives = new List<Reward>();
        if (Nearest(helpers) is { } helper)
            receives.Add(Lot(helper));

        if (Nearest(operation.Generators.Where(each => each.Units > 0).Select(each => each.Room.Generator)) is { } generator)
        {
            var (least, most, _) = swap.SpareParts!;
            var scale = swap.SpareParts.Scale(stage, generator);
            receives.Add(new Reward(generator, Math.Clamp(Lacking(generator), least * scale, most * scale)));
        }

        var materials = turn.Catalog.All<MaterialDefinition>().ToList();
        receives.Add(new Reward(materials[turn.NewDice().Next(materials.Count)], swap.Materials));
        return new TradeOffer(spare is null ? swap.Asks.In(stage) : Lot(spare), receives);

        Reward Lot(Upgradable item) => new(item, item.Lot * stage.Measure);

        int Lacking(Upgradable item) =>
            item.CostAfter(player[item].Level)!.Where(cost => cost.Resource == item).Sum(cost => cost.Quantity)
                - player[item].Quantity;

        // Whoever has enough for the next level already is passed over.
        Upgradable? Nearest(IEnumerable<Upgradable> items) =>
            items.Where(item => player.CanRaise(item) && Lacking(item) > 0).MinBy(Lacking);
    }
}
