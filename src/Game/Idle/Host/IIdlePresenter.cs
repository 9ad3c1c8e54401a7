using Game.Rewards;
using Game.Rewards.Core.Loot;
using Tickwork;

namespace Game.Idle;

/// <summary>All that a running operation asks of the screens. The rules wait for none of it, so a game can do without.</summary>
public interface IIdlePresenter
{
    IRewardFlow CreateGoalFlow(Reward[] expectedRewards);

    IRewardFlow CreateAscensionFlow();

    /// <summary>A goal's rewards have been shown.</summary>
    void AfterGoal(IStage stage, Action next);

    /// <summary>An ascension's rewards have been shown, and the next stage is running already.</summary>
    void AfterAscension(StageArchetype? finished, IStage nextStage);

    /// <param name="earnings">They have been credited.</param>
    /// <param name="flushIdle">Nothing has put them in line for sending yet.</param>
    void WelcomeBack(EarningsWhileAway earnings, bool flushIdle);
}
