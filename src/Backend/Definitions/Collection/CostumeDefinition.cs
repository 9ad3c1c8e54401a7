/*
 * Describes an outfit that is unlocked and then raised with currency and materials instead of
 * shards. Its own list of costs drives the top level, the price of each step, the fee paid out for
 * a duplicate and the unlock cost shown to the client. The operation is taken from the agent that
 * wears it.
 */
using Backend.Definitions.Idle;
using Backend.Definitions.Reading;
using Backend.GameServer;
using Backend.GameServer.State;

namespace Backend.Definitions.Collection;

/// <summary>An agent's outfit. Its bonuses count while it is owned, whether it is worn or not.</summary>
internal sealed class CostumeDefinition(Source source) : Upgradable(source, "costume_archetype", $"costume.{source.Key}")
{
    /// <summary>
    /// Art may be borrowed from another skeleton, but the symbol, and with it the id, still comes
    /// from the costume's own key.
    /// </summary>
    private readonly string _skeleton = Art.KeyOf(source, "skeleton");
    private readonly Localized _name = source.Localized("name");
    private readonly string[] _traits = TraitsDefinition.ReadKeys(source);
    /// <summary>
    /// Entry i is the price of going from level i to i + 1. At least one is demanded because Give
    /// and Fields read the first without checking.
    /// </summary>
    private readonly CostumeCost[] _costs = [.. source.Children("level", atLeast: 1).Select(ReadCost)];

    public AgentDefinition Agent { get; } = source.Reference<AgentDefinition>("agent");

    public IReadOnlyList<Bonus> Bonuses { get; } = Bonus.ReadAll(source);

    public override OperationDefinition Operation => Agent.Operation;

    public override string List => "costumes";

    /// <summary>
    /// There is no extra level as in LevelCosts, because the first entry pays for level 1: three
    /// entries give a top level of 3.
    /// </summary>
    public override int TopLevel => _costs.Length;

    public override bool Joins => true;

    /// <summary>A costume that is not owned is at level 0, and its first level unlocks it.</summary>
    public override Reward[]? CostAfter(int level) =>
        _costs.ElementAtOrDefault(level) is { } cost ? [cost.Currency, .. cost.Materials] : null;

    /// <summary>A second one would be of no use. Whoever has sewn it already gets the fee for that instead.</summary>
    public override IssuedReward Give(Turn turn, Operation operation, int quantity)
    {
        // The fee is the currency part of the unlock price; its materials are not paid out.
        var (currency, fee) = _costs[0].Currency;
        // With an unlock price of 200, a costume at level 1 or higher yields 200 of that currency,
        // whatever the quantity. At level 0 it is granted as usual.
        return turn.Player[this].Level > 0 ? currency.Give(turn, operation, fee) : base.Give(turn, operation, quantity);
    }

    public override object Record(Turn turn, Holding holding) => new
    {
        quantity = holding.Quantity,
        level = holding.Level,
        next_level_cost = _costs.ElementAtOrDefault(holding.Level)?.Record(),
        agent_id = Agent.Id,
        content_archetype_id = Operation.Id,
    };

    protected override object Fields(string language) => new
    {
        name = _name[language],
        rarity = (int)Agent.Rarity,
        icon = Art.Portrait(_skeleton),
        full_res_spine = Art.Skeleton(_skeleton),
        low_res_spine = Art.Skeleton(_skeleton),
        traits = _traits,
        modifiers = Bonuses.Select(bonus => bonus.Record()),
        unlock_cost = _costs[0].Record(),
    };

    /// <summary>
    /// The currency must come first and be the only one, as Give and CostumeCost take it apart from
    /// the rest. The list of materials may be empty.
    /// </summary>
    private static CostumeCost ReadCost(Source level) =>
        level.Rewards("cost") is [{ Resource: CurrencyDefinition } currency, .. var rest]
        && rest.All(part => part.Resource is MaterialDefinition)
            ? new CostumeCost(currency, rest)
            : throw level.Problem("\"cost\" must be a currency, followed by materials");
}

internal sealed record CostumeCost(Reward Currency, Reward[] Materials)
{
    public object Record() =>
        new { currency = Currency.CostRecord(), materials = Materials.Select(material => material.Record()) };
}
