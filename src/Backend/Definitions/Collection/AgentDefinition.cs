using Backend.Definitions.Idle;
using Backend.Definitions.Reading;
using Backend.GameServer;
using Backend.GameServer.State;

namespace Backend.Definitions.Collection;

internal enum Rarity
{
    Common,
    Uncommon,
    Rare,
    Epic,
    Legendary,
}

/// <summary>A member of the guild. The first one that a player is given joins; all after it are shards.</summary>
internal sealed class AgentDefinition(Source source) : Holdable(source, "agent_archetype", $"agent.{source.Key}")
{
    private readonly Catalog _catalog = source.Catalog;
    private readonly string[] _traits = TraitsDefinition.ReadKeys(source);

    public string Key { get; } = source.Key;

    public Localized Name { get; } = source.Localized("name");

    public Rarity Rarity { get; } = source.Choice<Rarity>("rarity");

    /// <summary>Those that are named after the rarity.</summary>
    public LevelCosts LevelCosts { get; } = source.Reference<LevelCosts>("rarity");

    public IReadOnlyList<Bonus> Bonuses { get; } = Bonus.ReadAll(source);

    public OperationDefinition Operation => field ??= _catalog.OperationOf(this);

    public IEnumerable<CostumeDefinition> Costumes => _catalog.All<CostumeDefinition>().Where(costume => costume.Agent == this);

    public override string List => "collection";

    public override bool HasLevels => true;

    public override bool Joins => true;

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
        unlock_stage = Operation.Stages.ToList().FindIndex(IsGivenIn),
        traits = _traits,
        modifiers = Bonuses.Select(bonus => bonus.Record()),
    };

    private bool IsGivenIn(StageDefinition stage) =>
        stage.Goals.SelectMany(goal => goal.Rewards).Any(reward => reward.Resource == this);
}
