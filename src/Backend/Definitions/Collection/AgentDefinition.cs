/*
 * Turns an authored agent into what the server charges, grants and sends to the client. The
 * constructor resolves traits, bonuses and the cost table at once, while the operation and the
 * costumes are looked up in the catalog when asked for, because they hang on other definitions.
 * Record describes one player's holding; Fields describes the agent itself, whoever owns it.
 */
using Backend.Definitions.Idle;
using Backend.Definitions.Reading;
using Backend.GameServer;
using Backend.GameServer.State;

namespace Backend.Definitions.Collection;

internal enum Rarity
{
    /// <summary>
    /// The order matters: the numeric value is sent to the client as the rarity and also picks the
    /// entry in LotsByRarity.
    /// </summary>
    Common,
    Uncommon,
    Rare,
    Epic,
    Legendary,
}

/// <summary>A member of the guild. The first one that a player is given joins; all after it are shards.</summary>
internal sealed class AgentDefinition(Source source) : Upgradable(source, "agent_archetype", $"agent.{source.Key}")
{
    /// <summary>
    /// Indexed by the rarity's number, so Common gets 10 and Legendary 3. A new rarity needs an
    /// entry here, or Lot runs past the end.
    /// </summary>
    private static readonly int[] LotsByRarity = [10, 8, 6, 4, 3];

    private readonly Catalog _catalog = source.Catalog;
    /// <summary>
    /// ReadKeys checks against the trait tables already in the catalog, so those have to be read
    /// before any agent that names traits.
    /// </summary>
    private readonly string[] _traits = TraitsDefinition.ReadKeys(source);

    public string Key { get; } = source.Key;

    public Localized Name { get; } = source.Localized("name");

    public Rarity Rarity { get; } = source.Choice<Rarity>("rarity");

    /// <summary>The table that "costs" names, or else the one named after the rarity.</summary>
    public LevelCosts LevelCosts { get; } = source.Reference<LevelCosts>(source.Has("costs") ? "costs" : "rarity");

    public IReadOnlyList<Bonus> Bonuses { get; } = Bonus.ReadAll(source);

    /// <summary>
    /// Resolved on first use and then kept, since the search through the operations fails until the
    /// one that holds this agent has been read.
    /// </summary>
    public override OperationDefinition Operation => field ??= _catalog.OperationOf(this);

    public IEnumerable<CostumeDefinition> Costumes => _catalog.All<CostumeDefinition>().Where(costume => costume.Agent == this);

    public override string List => "collection";

    public override int TopLevel => LevelCosts.TopLevel;

    public override int Lot => LotsByRarity[(int)Rarity];

    public override bool Joins => true;

    public override Reward[]? CostAfter(int level) => LevelCosts.After(level)?.For(this);

    public override object Record(Turn turn, Holding holding) => new
    {
        quantity = holding.Quantity,
        level = holding.Level,
        content_archetype_id = Operation.Id,
        next_level_cost = LevelCosts.After(holding.Level)?.Record(),
        costume_ids = Costumes.Select(costume => costume.Id),
        equipped_costume_id = holding.EquippedCostume,
    };

    protected override object Fields(string language) => new
    {
        name = Name[language],
        short_name = Name[language],
        rarity = (int)Rarity,
        content_id = Operation.Id,
        icon = Art.Portrait(Key),
        full_res_spine = Art.Skeleton(Key),
        low_res_spine = Art.Skeleton(Key),
        unlock_stage = UnlockStageNumber(),
        traits = _traits,
        modifiers = Bonuses.Select(bonus => bonus.Record()),
    };

    /// <summary>
    /// Counts from 1, because the client prints it as it is. -1 shows nothing, as suits an event's only stage.
    /// </summary>
    private int UnlockStageNumber() =>
        Operation.Stages.Count > 1 && Operation.Stages.ToList().FindIndex(IsGivenIn) is >= 0 and var index ? index + 1 : -1;

    /// <summary>
    /// Compares by reference, over the rewards of the stage's goals only; the caller takes the
    /// first stage that matches.
    /// </summary>
    private bool IsGivenIn(StageDefinition stage) =>
        stage.Goals.SelectMany(goal => goal.Rewards).Any(reward => reward.Resource == this);
}
