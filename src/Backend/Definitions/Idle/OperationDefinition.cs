using Backend.Definitions.Collection;
using Backend.Definitions.Events;
using Backend.Definitions.Market;
using Backend.Definitions.Reading;
using Backend.GameServer;
using Backend.GameServer.State;

namespace Backend.Definitions.Idle;

/// <summary>A climb: its stages in order, its office and its ads. As a reward it stands for its idle currency.</summary>
internal sealed class OperationDefinition : Grantable
{
    private readonly Catalog _catalog;
    private readonly StageDefinition[] _stages;
    private readonly Office _office;

    public OperationDefinition(Source source) : base(source, "idle_content_archetype", $"idle_content.{source.Key}")
    {
        _catalog = source.Catalog;
        _stages = source.References<StageDefinition>("stages");
        _office = source.Child("office", office => new Office(
            office.Localized("name"), office.Text("room"), office.References<AgentDefinition>("agents")))
            ?? throw source.Problem("<office> is missing");

        Generators = [.. _stages.SelectMany(stage => stage.Rooms).Select(room => room.Generator).Distinct()];
        Agents = [.. Generators.SelectMany(generator => generator.Agents).Distinct()];
        Founders = source.Has("founders") ? source.References<AgentDefinition>("founders") : [];
        Collectors = source.Has("collectors") ? source.Reference<CollectorSetDefinition>("collectors") : null;
        Event = source.Child("event", terms => new EventTerms(terms));
        RerunFrom = Event is null ? StageIndex(source, "rerun_from") : 0;
        Gates = source.Child("gates", gates => new FeatureGates(
            StageIndex(gates, "display_case"), StageIndex(gates, "starter_event"), StageIndex(gates, "live_events")));
        Ads = new AdRules(source, StageIndex);

        if (Gates is { } gates && RerunFrom < Math.Max(gates.DisplayCase, Math.Max(gates.StarterEvent, gates.LiveEvents)))
            throw source.Problem("\"rerun_from\" lies before one of the <gates>, which would close again");
        if (Event is not null ? _stages is not [{ IsEndless: true }] : _stages.Any(stage => stage.IsEndless))
            throw source.Problem("an <event> has a single stage, and only such a stage has no \"goals_required\"");
    }

    public IReadOnlyList<StageDefinition> Stages => _stages;

    public IReadOnlyList<GeneratorDefinition> Generators { get; }

    public IReadOnlyList<AgentDefinition> Agents { get; }

    /// <summary>The agents whom every player has from the beginning.</summary>
    public IReadOnlyList<AgentDefinition> Founders { get; }

    /// <summary>The set that takes the place of the agents' sets in the display case, if there is one.</summary>
    public CollectorSetDefinition? Collectors { get; }

    /// <summary>The index of the stage that follows the last one.</summary>
    public int RerunFrom { get; }

    /// <summary>The gates of the game's features. Only the main operation has them.</summary>
    public FeatureGates? Gates { get; }

    /// <summary>The terms of a live event; null for any other operation.</summary>
    public EventTerms? Event { get; }

    public AdRules Ads { get; }

    public int IndexOf(StageDefinition stage) => Array.IndexOf(_stages, stage);

    public MarketDefinition? Market => field ??= _catalog.All<MarketDefinition>().FirstOrDefault(each => each.Operation == this);

    public override IssuedReward Give(Turn turn, Operation operation, int quantity) =>
        GiveIdleCurrency(turn, operation, quantity);

    /// <summary>Gives an amount that may be beyond the quantity of a reward.</summary>
    public IssuedReward GiveIdleCurrency(Turn turn, Operation operation, double amount)
    {
        var grant = new IdleGrant(turn.Player.NewId(), operation.Id, amount, Seconds: null, turn.Now);
        turn.Player.IdleGrants.Add(grant);
        return new IssuedReward(grant.Id, Id, int.CreateSaturating(amount), IsIdleCurrency: true) { IdleAmount = amount };
    }

    public bool Holds(Definition member) =>
        Stages.Contains(member) || Generators.Contains(member) || Agents.Contains(member)
        || Collectors?.Members.Contains(member) is true;

    /// <summary>
    /// All that the client must hold to play a stage. It finds much of it by symbol alone, and would not know to fetch it.
    /// Every generator is among it, because the bonuses of agents name those of other stages too.
    /// </summary>
    public IEnumerable<Definition> DependenciesOf(StageDefinition stage)
    {
        IEnumerable<Reward> rewards =
        [
            .. stage.Goals.SelectMany(goal => goal.Rewards),
            .. stage.Fights.SelectMany(fight => fight.Rewards),
        ];
        IEnumerable<Definition> all =
        [
            .. _catalog.All<CategoryDefinition>(),
            .. _catalog.All<CurrencyDefinition>(),
            .. Generators,
            .. Agents,
            .. Collectors?.Members.Prepend<Definition>(Collectors) ?? [],
            .. stage.Children,
            .. stage.Rooms.SelectMany(room => room.Milestones.Children.Prepend(room.Milestones)),
            .. rewards.Select(reward => reward.Resource),
        ];
        return all.Distinct();
    }

    protected override object Fields(string language) => new
    {
        stages = Stages.Select(stage => stage.Symbol),
        event_override = Event?.Record(language, Collectors),
        office_name = _office.Name[language],
        office_prefab = Art.Room(_office.Room),
        office_agent_ids = _office.Agents.Select(agent => agent.Id),
        missions_at_stage_index = int.MaxValue,
        stores = (Market?.Stores ?? []).ToDictionary(store => store.Key, store => store.Symbol),
        starter_event_stage_index = Gates?.StarterEvent ?? 0,
    };

    private int StageIndex(Source source, string name) =>
        IndexOf(source.Reference<StageDefinition>(name)) is >= 0 and var index
            ? index
            : throw source.Problem($"\"{name}\" is not a stage of this operation");

    private sealed record Office(Localized Name, string Room, AgentDefinition[] Agents);
}

/// <summary>The index of the main operation's stage from which each feature is open.</summary>
internal sealed record FeatureGates(int DisplayCase, int StarterEvent, int LiveEvents);
