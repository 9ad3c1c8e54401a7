/*
 * Pairs a goal's fixed settings with the factory that turns them and a slot's saved state into a
 * goal.
 */
namespace Tickwork;

/// <summary>The static record of a goal.</summary>
public interface IGoalData : IStaticData
{
    string? rewardId { get; }
    double amount { get; }
    float[]? difficultyIncrement { get; }

    IGoal CreateGoal(
        IGoalSequenceSavedData goalSequenceSavedData, IDifficultyManager difficultyManager, IEventManager eventManager);
}
