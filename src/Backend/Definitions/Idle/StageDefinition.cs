using Backend.Definitions.Reading;

namespace Backend.Definitions.Idle;

/// <summary>A building: its rooms from the ground up, its goals, and what its milestones and its last fight pay.</summary>
internal sealed class StageDefinition : Definition
{
    /// <summary>The client has room for this many goals at a time.</summary>
    private const int MaxSlots = 3;

    private const int DefaultPurse = 20;

    private readonly string _house;
    private readonly string _sky;
    private readonly Localized _title;
    private readonly Localized? _encore;
    private readonly Way _leads;
    private readonly string _fight;

    /// <summary>The hit points of the enemies in its fight that survive a plain hit.</summary>
    private readonly double[] _toughGloamlings;

    private readonly PlotPoints _plotPoints;
    private readonly Func<GeneratorDefinition, Reward>[] _milestoneRewards;

    public StageDefinition(Source source) : base(source, "idle_stage_archetype", $"idle_stage.{source.Key}")
    {
        Key = source.Key;
        _house = source.Optional("house") ?? "harbour_kiosk";
        _sky = source.Optional("sky") ?? "night";
        _title = source.Localized("title");
        _encore = source.Has("encore") ? source.Localized("encore") : null;
        _leads = source.Has("leads") ? source.Choice<Way>("leads") : Way.Up;
        _fight = Art.KeyOf(source, "fight");
        _toughGloamlings = source.Has("tough_gloamlings") ? source.Numbers("tough_gloamlings") : [];
        _plotPoints = new PlotPoints(source);
        StartCurrency = source.Number("start_currency");
        Purse = source.Has("purse") ? source.Integer("purse") : DefaultPurse;
        Measure = source.Has("measure") ? source.Integer("measure") : 1;
        Rooms = [.. source.Children("room", atLeast: 1).Select(room => new RoomDefinition(room, Key))];
        Slots = [.. source.Children("goals", atLeast: 1).Select(ReadSlot)];
        IsEndless = !source.Has("goals_required");
        GoalsRequired = IsEndless ? Goals.Count() + 1 : source.Integer("goals_required");
        Fights =
            [.. source.Children("fight", atLeast: 1).Select(tier => (tier.Integer("score", min: 0), tier.Rewards("reward")))];
        _milestoneRewards = [.. source.Children("milestone", atLeast: 1).Select(ReadMilestoneReward)];

        if (Fault() is { } fault)
            throw source.Problem(fault);
    }

    /// <summary>Where the player goes from here once the lamp is lit: to the next house, back to the first, or to bed.</summary>
    private enum Way { Up, Down, Home }

    public string Key { get; }

    public double StartCurrency { get; }

    /// <summary>The unit of soft currency in this stage. Tables that serve all stages count in purses.</summary>
    public int Purse { get; }

    /// <summary>The unit of shards in this stage. Tables that serve all stages count in measures.</summary>
    public int Measure { get; }

    public int GoalsRequired { get; }

    /// <summary>True if it cannot be ascended from, like the stage of an event: it asks for one goal more than it has.</summary>
    public bool IsEndless { get; }

    public IReadOnlyList<RoomDefinition> Rooms { get; }

    /// <summary>The goals of each slot, in their order.</summary>
    public IReadOnlyList<GoalDefinition[]> Slots { get; }

    public IEnumerable<GoalDefinition> Goals => Slots.SelectMany(goals => goals);

    /// <summary>The rewards of the ascension, by the least score that earns them, rising from 0.</summary>
    public IReadOnlyList<(int Score, Reward[] Rewards)> Fights { get; }

    public override IEnumerable<Definition> Children => [.. Rooms, .. Goals];

    /// <summary>Milestones count from 0; past the last reward it stays the last.</summary>
    public Reward MilestoneReward(GeneratorDefinition generator, int index) =>
        _milestoneRewards[Math.Min(index, _milestoneRewards.Length - 1)](generator);

    protected override object Fields(string language) => new
    {
        title = _title[language],
        encore = _encore?[language] ?? "",
        scenery = new { house = _house, sky = _sky },
        leads = $"{_leads}",
        start_currency_amount = StartCurrency,
        generator_stage_data = Rooms.Select(room => new
        {
            generator = room.Generator.Symbol,
            generator_balance = room.Symbol,
            generator_unit_target_sequence = room.Milestones.Symbol,
        }),
        goal_sequence = Slots.Select(goals => new { goals = goals.Select(goal => goal.Symbol) }),
        number_of_goals_required = GoalsRequired,
        shootout_config = Art.Fight(_fight),
        tough_gloamlings = _toughGloamlings,
        allow_missions = false,
        plot_points = _plotPoints.Fields,
    };

    private GoalDefinition[] ReadSlot(Source slot) =>
        [.. slot.Children(atLeast: 1).Select(goal => new GoalDefinition(goal, $"idle_goal.{Key}.{goal.Text("id")}"))];

    private Func<GeneratorDefinition, Reward> ReadMilestoneReward(Source source)
    {
        if (source.Has("generator_shards"))
        {
            var parts = source.Integer("generator_shards") * Measure;
            return generator => new Reward(generator, parts);
        }

        if (!source.Has("agent_shards"))
        {
            var reward = source.Reward("reward");
            return _ => reward;
        }

        if (Rooms.FirstOrDefault(room => !room.Generator.Agents.Any()) is { } lonely)
            throw source.Problem($"no agent has a bonus for {lonely.Generator.Symbol}, so there is none to give shards of");

        var shards = source.Integer("agent_shards");
        return generator => new Reward(generator.Agents.First(), shards);
    }

    private string? Fault()
    {
        if (Rooms.DistinctBy(room => room.Generator).Count() < Rooms.Count)
            return "a generator stands in two rooms";
        if (Rooms[0].CostToBuy > StartCurrency)
            return "\"start_currency\" does not pay for the first room";
        if (Slots.Count > MaxSlots)
            return $"there is room for {MaxSlots} lists of <goals>";
        if (!IsEndless && Goals.Count() < GoalsRequired)
            return "\"goals_required\" is more than there are goals";
        if (Slots.Count(goals => goals.Any(goal => goal.Type == GoalType.ForcedIdle)) > 1)
            return "<forced_idle> stands in two lists of <goals>, but the client can follow only one at a time";
        if (IsEndless && Goals.Any(goal => goal.Type == GoalType.ForcedIdle))
            return "an event has no <forced_idle>, since an absence counts for the building that the player comes from";
        if (Fights[0].Score != 0 || Fights.Zip(Fights.Skip(1)).Any(pair => pair.First.Score >= pair.Second.Score))
            return "the scores of <fight> must begin at 0 and rise";
        return null;
    }
}
