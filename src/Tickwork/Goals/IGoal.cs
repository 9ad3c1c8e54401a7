namespace Tickwork;

/// <summary>An objective that watches the bus and keeps its progress in its slot's record.</summary>
public interface IGoal
{
    IGoalData goalData { get; }
    IGoalSequenceSavedData goalSequenceSavedData { get; }
    double targetProgression { get; }

    /// <summary>The progress from 0 to 1.</summary>
    float normalizedProgress { get; }

    bool canClaim { get; }

    /// <summary>Called after a claim has moved the slot on.</summary>
    void Claim();

    void Activate();
    void Deactivate();
}
