/*
 * Describes a member that yields a currency or an agent's shards each time it has filled up. The
 * constructor reads the cost table and the amounts and rejects combinations that the other members
 * could not handle. RewardAt then turns a level into a reward, which Record uses for both the
 * present level and the next one.
 */
using Backend.Definitions.Idle;
using Backend.Definitions.Reading;
using Backend.GameServer;
using Backend.GameServer.State;

namespace Backend.Definitions.Collection;

/// <summary>A member that fills up with a reward over a fixed time. It arrives full, and its level sets the amount.</summary>
internal sealed class CollectorDefinition : Upgradable
{
    private readonly Catalog _catalog;
    private readonly string _key;
    private readonly Localized _name;
    private readonly LevelCosts _costs;
    private readonly Holdable _gives;
    private readonly double[] _amounts;

    public CollectorDefinition(Source source) : base(source, "collector_archetype", $"collector.{source.Key}")
    {
        _catalog = source.Catalog;
        _key = source.Key;
        _name = source.Localized("name");
        // Has to be set before the check of the amounts below, because TopLevel reads it.
        _costs = source.Reference<LevelCosts>("costs");
        _gives = source.Reference<Holdable>("gives");
        _amounts = source.Numbers("amounts");
        Seconds = source.Integer("seconds");
        // Fields relies on this: whatever is not an agent is cast to a currency there to get its
        // icon.
        if (_gives is not (CurrencyDefinition or AgentDefinition))
            throw source.Problem("\"gives\" must be a currency or an agent");
        // RewardAt takes the amount at index level - 1 and casts it to int. A cost table with four
        // steps has a top level of 5, so five amounts are needed, and a fraction would be cut off.
        if (_amounts.Length != TopLevel || !_amounts.All(double.IsInteger))
            throw source.Problem($"\"amounts\" must be {TopLevel} whole numbers, one for each level");
    }

    /// <summary>How long it takes to fill, at every level.</summary>
    public int Seconds { get; }

    public override OperationDefinition Operation => field ??= _catalog.OperationOf(this);

    public override string List => "collectors";

    public override bool Joins => true;

    public override int TopLevel => _costs.TopLevel;

    /// <summary>
    /// Null at the top, and also at level 0, since the table starts with the price of level 2.
    /// </summary>
    public override Reward[]? CostAfter(int level) => _costs.After(level)?.For(this);

    /// <summary>What one filling gives at a level.</summary>
    public Reward RewardAt(int level) => new(_gives, (int)_amounts[Math.Clamp(level, 1, TopLevel) - 1]);

    /// <summary>
    /// At level 0 the reward shown is that of level 1, because RewardAt clamps. The next level is
    /// filled in only if the table has a price for it, so Level + 1 never goes past the last amount
    /// there.
    /// </summary>
    public override object Record(Turn turn, Holding holding) => new
    {
        quantity = holding.Quantity,
        level = holding.Level,
        content_archetype_id = Operation.Id,
        next_collect_in = turn.SecondsUntil(holding.FullAt),
        duration_in_seconds = Seconds,
        reward = RewardAt(holding.Level).Record(),
        next_level = _costs.After(holding.Level) is not { } cost ? null : new
        {
            reward_amount = RewardAt(holding.Level + 1).Quantity,
            duration_in_seconds = Seconds,
            quantity = cost.Shards,
            cost = cost.Currency.CostRecord(),
        },
    };

    protected override object Fields(string language) => new
    {
        name = _name[language],
        reward_image = _gives is AgentDefinition agent ? Art.Portrait(agent.Key) : ((CurrencyDefinition)_gives).Icon,
        icon = Art.Portrait(_key),
        full_res_spine = Art.Skeleton(_key),
        low_res_spine = Art.Skeleton(_key),
    };
}
