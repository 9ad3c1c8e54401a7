/*
 * Describes a machine that players level up and that stands in the rooms of an operation's stages.
 * The constructor reads its art, names and upgrade table, and the client's fields combine these
 * with starting values taken from the stages. A player's holding is recorded separately, with the
 * price of the next level. Agents and operation are found through the catalog on demand, so the
 * definitions they come from must be loaded by then.
 */
using Backend.Definitions.Collection;
using Backend.Definitions.Reading;
using Backend.GameServer;
using Backend.GameServer.State;

namespace Backend.Definitions.Idle;

/// <summary>A machine, as it is in every stage that has it. As a reward it stands for the shards of its upgrade.</summary>
internal sealed class GeneratorDefinition : Upgradable
{
    private readonly Catalog _catalog;
    private readonly string _icon;
    private readonly (int MinLevel, string Key)[] _rooms;
    private readonly Localized _name;
    private readonly Localized _plural;

    public GeneratorDefinition(Source source) : base(source, "idle_generator_archetype", $"idle_generator.{source.Key}")
    {
        _catalog = source.Catalog;
        _icon = Art.KeyOf(source, "icon");
        // The plain room must stay first, since Room reads index 0. Its minimum level of 0 covers
        // a machine without upgrades.
        _rooms =
        [
            (0, Art.KeyOf(source, "room")),
            .. source.Children("upgraded").Select(upgraded => (upgraded.Integer("level", min: 2), upgraded.Text("room"))),
        ];
        _name = source.Localized("name");
        _plural = source.Has("plural") ? source.Localized("plural") : _name;
        Upgrades = source.Reference<Upgrades>("upgrades");
        // Must follow the line above, as it asks the upgrade table just resolved for the lines
        // that concern this generator.
        UpgradeBonuses = Upgrades.BonusesFor(this);
    }

    /// <summary>The key of the room that it has before any upgrade.</summary>
    public string Room => _rooms[0].Key;

    public Upgrades Upgrades { get; }

    public IReadOnlyList<Bonus> UpgradeBonuses { get; }

    /// <summary>
    /// Looked up at the first request, not in the constructor, and then kept.
    /// </summary>
    public override OperationDefinition Operation => field ??= _catalog.OperationOf(this);

    /// <summary>The agents with a bonus for this generator in particular.</summary>
    public IEnumerable<AgentDefinition> Agents =>
        _catalog.All<AgentDefinition>().Where(agent => agent.Bonuses.Any(bonus => bonus.Generator == this));

    public override string List => "generator_upgrades";

    public override int TopLevel => Upgrades.TopLevel;

    public override int Lot => 10;

    /// <summary>
    /// Null when the upgrade table has no step after this level.
    /// </summary>
    public override Reward[]? CostAfter(int level) => Upgrades.After(level)?.For(this);

    public override object Record(Turn turn, Holding holding) => new
    {
        quantity = holding.Quantity,
        level = holding.Level,
        next_level_cost = Upgrades.After(holding.Level)?.Record(),
        content_archetype_id = Operation.Id,
    };

    protected override object Fields(string language)
    {
        // Stages are searched in order, so the earliest room with this generator supplies the base
        // speed and payout. One found first in the third stage gets unlock_stage 2; one in no
        // stage makes First throw.
        var (stageIndex, firstRoom) = Operation.Stages
            .SelectMany((stage, index) => stage.Rooms.Select(room => (index, room)))
            .First(place => place.room.Generator == this);
        return new
        {
            name = _name[language],
            plural_name = _plural[language],
            short_name = _name[language],
            modifiers = UpgradeBonuses.Select(bonus => bonus.Record()),
            associated_agents = Agents.Select(agent => agent.Id),
            icon = Art.GeneratorIcon(_icon),
            room_prefabs = _rooms.Select(room =>
                new { min_level = room.MinLevel, prefab = Art.Room(room.Key), image = Art.RoomPicture(room.Key) }),
            unlock_stage = stageIndex,
            base_speed = firstRoom.Cycle,
            base_payout = firstRoom.Payout,
        };
    }
}
