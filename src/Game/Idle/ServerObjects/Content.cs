using Game.Collection;
using Game.Live;
using Game.Online.GameServer;
using Game.Online.Platform.Notifications;
using Game.Online.Resources;
using Game.Serialization;
using Game.Social;

namespace Game.Idle;

/// <summary>
/// One operation of the player as the server keeps it. There is no local save, so to the simulation this one object is also
/// the saved record of the content, of its current stage and of the idle currency.
/// </summary>
[RootObjectStore.Register("idle_content")]
public sealed partial class Content : RootObject
{
    public const string CurrencyId = "idle_currency";

    public bool rerun;

    /// <summary>How often the operation has begun again after its last stage; 0 in the first run.</summary>
    public int rerunNumber;

    /// <summary>How many stages have been completed, those of each rerun included.</summary>
    public int stagesCompleted;

    public long[] relevantAgentIds = [];
    public long[] relevantGeneratorIds = [];

    /// <summary>What the coming ascension pays, by rising score.</summary>
    public StageArchetype.AscensionRewards[] ascensionRewards = [];

    public DirectRewardAd? directRewardAd;
    public FloatingAd? floatingAd;
    public TradeStatus? trade;
    public BoostAd? boostAd;
    public ReentryBoostAd? reentryBoost;

    private readonly LinkedResource<ContentArchetype> _archetype = new();
    private readonly LinkedResource<StageArchetype> _stage = new();
    private int _stageIndex;
    private int _highestCompletedOp;
    private int _pendingRewards;
    private double _serverEarned;
    private double _serverAmount;
    private Generator[] _generators = [];
    private Goal[] _goals = [];
    private long[] _dependentResourceIds = [];

    public event Action? PendingUnitTargetRewardsChanged;

    public ContentArchetype? Archetype => _archetype.Resource;

    public long ArchetypeId => _archetype.Id;

    public StageArchetype? StageArchetype => _stage.Resource;

    /// <summary>Whether all definitions have arrived that it takes to play the operation.</summary>
    public bool HasDefinitions => Archetype is not null && StageArchetype is not null
        && Array.TrueForAll(_dependentResourceIds, id => ResourceCache.Current.GetCached(id) is not null);

    /// <summary>The generators, in the order of the rooms.</summary>
    public Generator[] Generators => _generators;

    /// <summary>One for each slot, in their order.</summary>
    public Goal[] Goals => _goals;

    /// <summary>The balance at the server's last answer, from which the next prediction starts.</summary>
    public double ServerCurrencyAmount => _serverAmount;

    public double ServerCurrencyEarned => _serverEarned;

    public int HighestCompletedOp => _highestCompletedOp;

    public int PendingUnitTargetRewards => _pendingRewards;

    public string CurrencyName => CurrencyId;

    public int currentStageIndex => _stageIndex;

    public bool CanViewMissions => _stageIndex >= Archetype?.missionsAtStageIndex;

    public string BoostAdNotificationKey => $"boost_ad_{id}";

    /// <summary>When any generator last collected, as far as the server knows; undefined if none ever has.</summary>
    public Timestamp LastCollectedAt =>
        _generators.Select(generator => generator.LastCollectedAt).Where(time => time.IsDefined).DefaultIfEmpty().Max();

    /// <summary>Null unless this operation is a live event.</summary>
    private ActiveEventService? Events => Archetype is { IsEvent: true } ? ServiceManager.Find<ActiveEventService>() : null;

    public static void FetchResources(long[] ids)
    {
        var cache = ResourceCache.Current;
        foreach (var resourceId in ids)
            cache.FetchById(resourceId, null);
    }

    public bool IsPastStage(string? stageSymbol) =>
        Archetype is { } archetype && archetype.StageSymbols.Take(_stageIndex).Contains(stageSymbol);

    public bool IsProbablyFirstTime() => _stageIndex == 0 && _generators.All(generator => generator.Units == 0);

    /// <summary>
    /// The moment from which the time away is replayed, which is never later than now: the clock of a server elsewhere may be
    /// ahead.
    /// </summary>
    public DateTime GetProbableStartTime()
    {
        var now = Time.UtcNow;
        return LastCollectedAt is { IsDefined: true } last && last.ToUtcDateTime() < now ? last.ToUtcDateTime() : now;
    }

    public string GetStageTitle() =>
        LanguageManager.Get(rerun ? "StageRerunTitle" : "StageTitle", _stageIndex + 1, StageArchetype?.title);

    /// <summary>The stage's name for analytics, which is never translated.</summary>
    public string GetStageLevel() => $"Stage {_stageIndex + 1}";

    public ReentryBoostInfo CalculateReentryBoost(EarningsWhileAway earnings) =>
        reentryBoost?.CalculateBoostInfo(earnings) ?? default;

    public Live.Theme? GetActiveTheme() => Events?.Theme;

    public bool IsEventThatEndsBefore(float secondsFromNow) => Events?.RunningEvent?.endTime.SecondsFromNow() < secondsFromNow;

    /// <summary>Counts milestones that were just reached, ahead of the server.</summary>
    public void IncrementPendingRewards(long generatorId, int count)
    {
        _pendingRewards += count;
        foreach (var generator in _generators.Where(generator => generator.id == generatorId))
            generator.IncrementPendingRewards(count);
        PendingUnitTargetRewardsChanged?.Invoke();
    }

    /// <param name="generatorId">0 for all generators.</param>
    public void ResetPendingRewards(long generatorId)
    {
        var claimed = Array.FindAll(_generators, generator => generatorId == 0 || generator.id == generatorId);
        _pendingRewards = generatorId == 0 ? 0 : _pendingRewards - claimed.Sum(generator => generator.PendingRewards);
        PendingUnitTargetRewardsChanged?.Invoke();
        foreach (var generator in claimed)
            generator.ResetPendingRewards();
    }

    public void UpdateBoostAdLocalNotification()
    {
        if (Archetype is null || LocalNotificationService.Channel("boost_ads_channel") is not { } channel)
            return;

        channel.Clear(BoostAdNotificationKey);
        if (boostAd?.endAt.SecondsFromNow is > 0 and var seconds && !IsEventThatEndsBefore(seconds))
        {
            channel.Set(
                BoostAdNotificationKey,
                LanguageManager.Get("BoostAdNotificationTitle"),
                LanguageManager.Get("BoostAdNotificationMessage"),
                seconds);
        }
    }

    protected override void SerializeFields(IStreamSerializer s)
    {
        _archetype.Serialize("archetype_id", s);
        _stage.Serialize("stage_id", s);
        s.Serialize("rerun", ref rerun);
        s.Serialize("rerun_number", ref rerunNumber);
        s.Serialize("stages_completed", ref stagesCompleted);
        s.Serialize("stage_index", ref _stageIndex);
        s.Serialize("highest_completed_op", ref _highestCompletedOp);
        if (s.Serialize("pending_unit_target_rewards", ref _pendingRewards))
            PendingUnitTargetRewardsChanged?.Invoke();

        s.Serialize("currency_earned", ref _serverEarned);
        // Only the first balance is copied. From then on the client counts for itself, and the two are compared.
        if (s.Serialize("currency_amount", ref _serverAmount) && amount == Unset)
            (amount, cumulativeAmount) = (_serverAmount, _serverEarned);

        s.SerializeArray("generators", ref _generators);
        s.SerializeArray("goals", ref _goals);
        SerializeResourceIds(s, "dependent_resource_ids", ref _dependentResourceIds);
        SerializeResourceIds(s, "relevant_agent_ids", ref relevantAgentIds);
        SerializeResourceIds(s, "relevant_generator_ids", ref relevantGeneratorIds);
        s.SerializeArray("ascension_rewards", ref ascensionRewards);
        s.Serialize("direct_reward_ad", ref directRewardAd);
        s.Serialize("floating_ad", ref floatingAd);
        s.Serialize("trade", ref trade);

        var knownBoost = boostAd;
        if (s.Serialize("boost", ref boostAd) && boostAd is not null && boostAd != knownBoost)
            boostAd.OnUpdate += UpdateBoostAdLocalNotification;
        s.Serialize("reentry_boost", ref reentryBoost);
    }

    private static void SerializeResourceIds(IStreamSerializer s, string key, ref long[] ids)
    {
        if (s.SerializeArray(key, ref ids))
            FetchResources(ids);
    }
}
