using Game.Collection;
using Game.Live;
using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Account;

/// <summary>
/// The root of all that the player has: wallet, collection, the main operation, and the stages that open features.
/// </summary>
[RootObjectStore.Register("character")]
public sealed partial class Character : Online.GameServer.Account.Character
{
    /// <summary>The event buffer's key for a change of <see cref="missionMapId"/>.</summary>
    public const string MissionMapChangedKey = "MISSION_MAP_CHANGED";

    public List<Currency.Currency> wallet = [];
    public List<Agent> collection = [];
    public List<Costume> costumes = [];
    public List<Collector> collectors = [];
    public List<GeneratorUpgrade> generatorUpgrades = [];
    public List<Material> materials = [];
    public List<SetProgress> collectionSets = [];
    public Idle.Content? main_content;
    public int eventsRequiredStageIndex;
    public int displayCaseRequiredStageIndex;
    public string? playerName;
    public bool playerNameNotifyOnce;
    public PseudoEvent? pseudoEvent;
    public long missionMapId;

    private long _joinedAt;

    // Not events: the items raise them, and their listeners need not follow every item.
    public Action<GeneratorUpgrade>? OnGeneratorLevelUp;
    public Action<Agent>? OnAgentEquipCostume;

    public bool CanEnterEvent => HasReached(eventsRequiredStageIndex);

    public bool CanEnterStarterEvent => main_content?.Archetype is { } operation && HasReached(operation.starterEventStageIndex);

    public bool CanShowDisplayCase => HasReached(displayCaseRequiredStageIndex);

    /// <summary>The calendar days since the player joined, the first and today included.</summary>
    public int DaysHere
    {
        get
        {
            var joined = TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(_joinedAt), Time.Clock.LocalTimeZone);
            return Math.Max(0, (Time.Clock.GetLocalNow().Date - joined.Date).Days) + 1;
        }
    }

    /// <summary>The player's character; null before the log-in.</summary>
    public static Character? GetFirst() => ServiceManager.Resolve<RootObjectStore>().GetFirstAvailableInstance<Character>();

    public Agent? FindAgentByActiveStatus(long activeId, int activeIndex) =>
        collection.Find(agent => agent.active_id == activeId && agent.active_index == activeIndex);

    protected override void SerializeFields(IStreamSerializer s)
    {
        s.SerializeList("wallet", ref wallet);
        s.SerializeList("collection", ref collection);
        s.SerializeList("costumes", ref costumes);
        s.SerializeList("collectors", ref collectors);
        s.SerializeList("generator_upgrades", ref generatorUpgrades);
        s.SerializeList("materials", ref materials);
        s.SerializeList("collection_sets", ref collectionSets);
        s.Serialize("main_content", ref main_content);
        s.Serialize("events_required_stage_index", ref eventsRequiredStageIndex);
        s.Serialize("display_case_required_stage_index", ref displayCaseRequiredStageIndex);
        s.Serialize("player_name", ref playerName);
        s.Serialize("player_name_notify_once", ref playerNameNotifyOnce);
        s.Serialize("joined_at", ref _joinedAt);
        SerializeSharing(s);
        if (s.Serialize("pseudo_event", ref pseudoEvent))
            EventBuffer.TryNotify(typeof(PseudoEvent));

        var oldMissionMap = missionMapId;
        s.Serialize("mission_map_id", ref missionMapId);
        if (missionMapId != oldMissionMap)
            EventBuffer.TryNotify(MissionMapChangedKey);
    }

    private bool HasReached(int stageIndex) => main_content?.currentStageIndex >= stageIndex;
}
