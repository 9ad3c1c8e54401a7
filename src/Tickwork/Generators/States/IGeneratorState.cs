namespace Tickwork;

/// <summary>Says what the player may do with a generator now, and owns its timer.</summary>
public interface IGeneratorState
{
    bool canBuy { get; }
    bool canIncrementGeneratorUnit { get; }
    bool canCollect { get; }
    bool canAutomate { get; }

    /// <summary>How much of the running cycle is done, from 0 to 1.</summary>
    float progress { get; }

    void Enter(IGeneratorState? previousState);
    void Exit(IGeneratorState? nextState);

    /// <summary>The cycle length may have changed.</summary>
    void RefreshTimer();
}
