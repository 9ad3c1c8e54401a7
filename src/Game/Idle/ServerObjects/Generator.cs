using Game.Online.GameServer;
using Game.Serialization;
using Tickwork;

namespace Game.Idle;

/// <summary>One generator of the current stage, as the server knew it at its last answer.</summary>
[RootObjectStore.Register("idle_generator")]
public sealed class Generator : RootObject
{
    public const string PurchasedKey = "generator.purchased";

    private readonly LinkedResource<GeneratorArchetype> _archetype = new();
    private State _state;
    private int _units;
    private int _unitTarget;
    private Timestamp _lastCollectedAt;
    private int _pendingRewards;

    public event Action? PendingRewardsChanged;

    public enum State
    {
        Locked = 0,
        Unlocked = 1,
        Automated = 3,
    }

    public GeneratorArchetype? Archetype => _archetype.Resource;

    public long ArchetypeId => _archetype.Id;

    public State CurrentState => _state;

    public int Units => _units;

    /// <summary>The number of milestones reached.</summary>
    public int UnitTarget => _unitTarget;

    public Timestamp LastCollectedAt => _lastCollectedAt;

    /// <summary>Milestones whose rewards have not been claimed.</summary>
    public int PendingRewards => _pendingRewards;

    public bool isUnlocked => _state != State.Locked;

    public bool isAutomated => _state == State.Automated;

    public void IncrementPendingRewards(int count)
    {
        _pendingRewards += count;
        PendingRewardsChanged?.Invoke();
    }

    public void ResetPendingRewards() => IncrementPendingRewards(-_pendingRewards);

    public SavedData CreateSavedData() => new(this);

    protected override void SerializeFields(IStreamSerializer s)
    {
        var hadUnits = _units != 0;
        _archetype.Serialize("archetype_id", s);
        s.SerializeEnum("state", ref _state);
        s.Serialize("unit", ref _units);
        s.Serialize("unit_target", ref _unitTarget);
        s.SerializeIdleAbsoluteTimestamp("last_collected_at", ref _lastCollectedAt);
        s.Serialize("pending_rewards", ref _pendingRewards);
        if (!hadUnits && _units != 0)
            EventBuffer.TryNotify(PurchasedKey);
    }

    /// <summary>The simulation's own copy, which runs ahead of the server from the moment it is taken.</summary>
    public sealed class SavedData(Generator source)
        : GeneratorSavedData(
            source.isUnlocked, source.Units, source.isAutomated, source.UnitTarget, StartOf(source),
            savedId: "", serializer: null),
        IGeneratorServerIdSource
    {
        public long GeneratorServerId => source.id;

        /// <summary>
        /// The moment from which it produces, which is never later than now: the clock of a server elsewhere may be ahead, and
        /// production must not wait for this one to catch up.
        /// </summary>
        private static DateTime StartOf(Generator source) =>
            source.LastCollectedAt.ToUtcDateTime() is var start && start < Time.UtcNow ? start : Time.UtcNow;
    }
}
