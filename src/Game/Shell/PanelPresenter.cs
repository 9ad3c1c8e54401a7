using Game.Idle;
using Game.IdleScreen;
using Game.Live;
using Game.Rewards;
using Game.Rewards.Core.Loot;
using Tickwork;

namespace Game.Shell;

/// <summary>Presents an operation with the game's panels and the scenes of its story.</summary>
internal sealed class PanelPresenter : IIdlePresenter
{
    public IRewardFlow CreateGoalFlow(Reward[] expectedRewards) => RewardFlow.Create(expectedRewards);

    public IRewardFlow CreateAscensionFlow() => RewardFlow.CreateForShootOut();

    public void AfterGoal(IStage stage, Action next) => PlotPointService.Current.PlayStageGoalProgressPlotPoint(stage, next);

    public void AfterAscension(StageArchetype? finished, IStage nextStage)
    {
        PlotPointService.Current.PlayStageEndPlotPoint(finished, ShowCompletion);

        void ShowCompletion() => OperationRebootLegacyPanel.OpenWith(finished, IntroduceNextStage);

        void IntroduceNextStage() =>
            PlotPointService.Current.PlayStageStartPlotPoint(nextStage, () => IdlePanel.IfOpen?.WaitForAscensionLoad());
    }

    public void WelcomeBack(EarningsWhileAway earnings, bool flushIdle) => ReentryPopupPanel.OpenWith(earnings, flushIdle);
}
