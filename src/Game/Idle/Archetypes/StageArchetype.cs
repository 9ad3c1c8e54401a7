using Game.Bundles;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards.Core.Loot;
using Game.Serialization;
using Tickwork;

namespace Game.Idle;

/// <summary>The definition of a stage: its rooms, its goals, and what it takes to leave it.</summary>
[RootObjectStore.Register("idle_stage_archetype")]
public sealed class StageArchetype : AbstractStaticDataFactoryResource<StageData>
{
    public string title = "";

    /// <summary>What the host says at the door when the stage is played again; empty for what he says anywhere.</summary>
    public string encore = "";

    public double startCurrencyAmount;
    public int numberOfGoalsRequired;
    public SerializableAssetBundleReference? shootoutConfig;

    /// <summary>
    /// The hit points of the boss fight's enemies that survive a hit without bonuses. Null if the server does not tell.
    /// </summary>
    public double[]? toughGloamlings;

    public StagePlotPoints? plotPoints;

    private Room[] _rooms = [];
    private Slot[] _slots = [];
    private bool _allowMissions;
    private Scenery? _scenery;
    private Way _leads;

    /// <summary>
    /// Where the player goes once the lamp is lit: to the next house, down to the first again, or home to bed.
    /// </summary>
    public enum Way { Up, Down, Home }

    /// <summary>The name of the sheet with its roof, walls, lamp and view.</summary>
    public string House => _scenery?.House ?? "harbour_kiosk";

    /// <summary>"night", in the second round "evening", and in an event one of its own.</summary>
    public string Sky => _scenery?.Sky ?? "night";

    public Way Leads => _leads;

    public bool AllowsMissions => _allowMissions;

    public IEnumerable<string> GeneratorSymbols => _rooms.Select(room => room.Generator);

    public static StageArchetype? FindArchetypeForStage(IStage stage) =>
        ResourceCache.Current.GetCached(stage.stageData.id) as StageArchetype;

    /// <summary>Fetches a stage and then its generators, for a screen that shows its house.</summary>
    /// <param name="onFetched">Gets null if there is no such stage.</param>
    public static void FetchWithGenerators(string symbol, Action<StageArchetype?>? onFetched)
    {
        var definitions = ResourceCache.Current;
        definitions.FetchBySymbol(symbol, null);
        definitions.WaitForComplete(() =>
        {
            var stage = definitions.GetCached(symbol) as StageArchetype;
            foreach (var generator in stage?.GeneratorSymbols ?? [])
                definitions.FetchBySymbol(generator, null);
            definitions.WaitForComplete(() => onFetched?.Invoke(stage));
        });
    }

    /// <summary>Chooses the language key of a text that says where the player goes from here.</summary>
    public string KeyOnward(string up, string down, string home) => _leads switch
    {
        Way.Down => down,
        Way.Home => home,
        _ => up,
    };

    public override StageData CreateData() => new(
        TickworkId,
        startCurrencyAmount,
        Content.CurrencyId,
        [.. _rooms.Select(room => new GeneratorStageData(room.Generator, room.Balance, room.UnitTargets))],
        [.. _slots.Select(slot => new GoalDataSequence(slot.Goals))],
        numberOfGoalsRequired,
        ascensionRewardId: "");

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("title", ref title);
        s.Serialize("encore", ref encore);
        s.Serialize("scenery", ref _scenery);
        s.SerializeEnum("leads", ref _leads);
        s.Serialize("start_currency_amount", ref startCurrencyAmount);
        s.SerializeArray("generator_stage_data", ref _rooms);
        s.SerializeArray("goal_sequence", ref _slots);
        s.Serialize("number_of_goals_required", ref numberOfGoalsRequired);
        s.Serialize("shootout_config", ref shootoutConfig);
        s.SerializeArray("tough_gloamlings", ref toughGloamlings);
        s.Serialize("allow_missions", ref _allowMissions);
        s.Serialize("plot_points", ref plotPoints);
    }

    /// <summary>What an ascension pays from this boss-fight score on.</summary>
    public sealed class AscensionRewards : ISerializable
    {
        public int score;
        public Reward[] rewards = [];

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("score", ref score);
            s.SerializeArray("rewards", ref rewards);
        }
    }

    private sealed class Room : ISerializable
    {
        public string Generator = "";
        public string Balance = "";
        public string UnitTargets = "";

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("generator", ref Generator);
            s.Serialize("generator_balance", ref Balance);
            s.Serialize("generator_unit_target_sequence", ref UnitTargets);
        }
    }

    private sealed class Scenery : ISerializable
    {
        public string House = "";
        public string Sky = "";

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("house", ref House);
            s.Serialize("sky", ref Sky);
        }
    }

    private sealed class Slot : ISerializable
    {
        public string[] Goals = [];

        public void Serialize(IStreamSerializer s) => s.SerializeArray("goals", ref Goals);
    }
}
