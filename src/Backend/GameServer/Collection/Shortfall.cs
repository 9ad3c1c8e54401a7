using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;

namespace Backend.GameServer.Collection;

/// <summary>The cost of a level, split into what a player holds and what is missing, and the price of the latter.</summary>
/// <param name="Held">The part of the cost that the player can pay.</param>
/// <param name="Missing">The rest, with a quantity of 0 where nothing is missing.</param>
/// <param name="Price">What the rest costs in hard currency.</param>
internal sealed record Shortfall(Reward[] Held, Reward[] Missing, Reward Price)
{
    private const decimal PerLot = 5, PerPurse = 1, PerMaterial = 2, PerCollectorShard = 2;

    public static Shortfall Of(Turn turn, Upgradable item)
    {
        var player = turn.Player;
        var cost = player.CostOfNextLevel(item);
        var stage = player.OperationOf(item).Stage;
        Reward[] held =
            [.. cost.Select(part => part with { Quantity = Math.Min(part.Quantity, player[part.Resource].Quantity) })];
        Reward[] missing = [.. cost.Zip(held, (part, paid) => part with { Quantity = part.Quantity - paid.Quantity })];

        // Rounded first, so that fractions such as 2/3 + 1/3 do not come to a hair more than a whole number.
        var price = Math.Ceiling(Math.Round(missing.Sum(part => PriceOf(part, stage)), 12));
        return new Shortfall(held, missing, new Reward(turn.Catalog.HardCurrency, (int)price));
    }

    public object Record()
    {
        var currency = Missing.First(part => part.Resource is CurrencyDefinition).CostRecord();
        return new
        {
            insufficient_cost = new
            {
                quantity = Missing.Where(part => part.Resource is Upgradable).Sum(part => part.Quantity),
                cost = currency,
                materials = Missing.Where(part => part.Resource is MaterialDefinition).Select(part => part.Record()),
                currency,
            },
            hard_currency_cost = Price.CostRecord(),
        };
    }

    private static decimal PriceOf(Reward missing, StageDefinition stage) => missing.Resource switch
    {
        CollectorDefinition => PerCollectorShard * missing.Quantity,
        Upgradable item => PerLot * missing.Quantity / (item.Lot * stage.Measure),
        MaterialDefinition => PerMaterial * missing.Quantity,
        _ => PerPurse * missing.Quantity / stage.Purse,
    };
}
