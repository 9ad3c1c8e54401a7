using Game.Online.GameServer;
using Game.Rewards.Core.Loot;
using Game.Serialization;
using Tickwork;

namespace Game.Idle;

/// <summary>
/// One goal slot of the current stage. The simulation counts its own progress here, beside the server's; for the goals that
/// only the server can count, it is a copy.
/// </summary>
[RootObjectStore.Register("idle_goal")]
public sealed partial class Goal : RootObject, IGoalSequenceSavedData
{
    /// <summary>Called when the server has reported on a goal that it counts.</summary>
    public Action? onProgress;

    /// <summary>What the claim is expected to pay.</summary>
    public Reward[] rewards = [];

    private readonly LinkedResource<GoalArchetype> _archetype = new();
    private int _slotIndex;
    private int _goalIndex;
    private double _serverProgression;
    private double _serverTarget;
    private CompensatedSum _progress;
    private bool _needsInitialization = true;

    /// <summary>Null once the slot has no goal left.</summary>
    public GoalArchetype? Archetype => _archetype.Resource;

    public int slotIndex => _slotIndex;

    /// <summary>How many goals of this slot are completed.</summary>
    public int goalIndex => _goalIndex;

    public double progression => _progress.Value;

    public double dynamicTargetProgression { get; private set; }

    public double ServerTargetProgression => _serverTarget;

    public bool markedForDeletion => false;

    private bool IsServerAuthoritative => Archetype is { IsServerAuthoritative: true };

    public void Progress(double value)
    {
        _progress = _progress.Plus(value);
        SetProgression(progression);
    }

    public void SetProgression(double value) => _progress = _progress with { Value = Math.Min(dynamicTargetProgression, value) };

    public void SetTargetProgression(double targetProgression)
    {
        if (IsServerAuthoritative)
            return;
        dynamicTargetProgression = targetProgression;
        SetProgression(progression);
    }

    public void RemoveDeletionFlag() { }

    void IGoalSequenceSavedData.Claim() { }

    void IGoalSequenceSavedData.Ascend() { }

    protected override void SerializeFields(IStreamSerializer s)
    {
        if (IsStale(s))
        {
            Log.Warning("Server Authoritative Goal returned cached goal progress");
            return;
        }

        var previousIndex = _goalIndex;
        _archetype.Serialize("archetype_id", s);
        s.Serialize("slot_index", ref _slotIndex);
        s.Serialize("goal_index", ref _goalIndex);
        s.Serialize("progression", ref _serverProgression);
        s.Serialize("target_progression", ref _serverTarget);
        s.SerializeArray("rewards", ref rewards);

        if (_goalIndex != previousIndex)
        {
            _needsInitialization = true;
            OnGoalIndexChanged();
        }

        if (IsServerAuthoritative || _needsInitialization)
            TakeServerProgress();
        else if (progression < _serverProgression)
            Log.Warning($"Client goal progression behind server {progression} < {_serverProgression} for goal {id}");
    }

    /// <summary>Whether the record is an old one. A slot only gets another goal by moving on, and never moves back.</summary>
    private bool IsStale(IStreamSerializer s)
    {
        var (archetypeId, index) = (_archetype.Id, _goalIndex);
        s.Serialize("archetype_id", ref archetypeId);
        s.Serialize("goal_index", ref index);
        return index < _goalIndex || (index == _goalIndex && Archetype is not null && archetypeId != _archetype.Id);
    }

    private void TakeServerProgress()
    {
        var isFirstRecord = _needsInitialization;
        (_progress, dynamicTargetProgression, _needsInitialization) = (new(_serverProgression), _serverTarget, false);
        if (!IsServerAuthoritative)
            return;
        // The stage makes its goal from the first record, so nobody can be listening to that one.
        if (onProgress is null && !isFirstRecord)
            Log.Warning("Server Authoritative Goal but no onProgress action set.");
        onProgress?.Invoke();
    }
}
