using Game.Analytics;
using Game.DevConsole;
using Game.Online.GameServer;
using Game.Rewards;
using Tickwork;

namespace Game.Idle;

/// <summary>
/// Asks the server to end the stage. Nothing changes until it has answered, so the listeners of <see cref="AscendAction"/>
/// hear of the wish; <see cref="StageBeganEvent"/> tells of its fulfilment.
/// </summary>
public sealed class SyncedAscendAction(
    ILoaderService loaderService,
    IStaticDataManager staticDataManager,
    IRewardManager rewardManager,
    IEconomy economy,
    ICurrencyManager currencyManager)
    : AscendAction(loaderService, staticDataManager, rewardManager, economy, currencyManager)
{
    private int _bossFightScore;

    public override void Load(IContent content)
    {
        base.Load(content);
        _bossFightScore = ((ContentSim)content).BossFightScore;
    }

    public override void Do()
    {
        var request = NetMsg.Post("idle/ascend").Param("score", _bossFightScore);
        if (GameCommands.godMode)
            request.Param("force", true);

        var host = TickworkService.Current;
        var flow = host.Presenter.CreateAscensionFlow();
        var runner = new AscensionRunner(host, flow);
        IdleControllerQueue.Current.SendWhenReady(
            request, runner.OnAscendResponse, flow.HandleErrorThenRestart, flow.Cancel, ignoreCurrencyCheck: false,
            isPatient: true);

        // Only now: a queue that refuses the request must not leave the interface locked.
        flow.Lock();
        flow.ShowEarlyIfPossible();
    }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        _bossFightScore = 0;
    }

    /// <summary>Carries one ascension from the answer to its end, long after the action has been cleared.</summary>
    private sealed class AscensionRunner(TickworkService host, IRewardFlow flow)
    {
        private readonly IdleControllerQueue _queue = host.ControllerQueue;
        private readonly StageArchetype? _prevStageArchetype = StageArchetype.FindArchetypeForStage(host.CurrentStage!);
        private readonly GrantedRewards _results = new();

        public void OnAscendResponse(Response response)
        {
            GameCommands.godMode = false;
            _queue.BeginStageChange();
            _results.Read(response, "ascend_results", () => ChangeStage(response));
        }

        private void ChangeStage(Response response)
        {
            // The player has been moved to another operation meanwhile, and will find this one at its next stage.
            if (host.ControllerQueue != _queue)
            {
                flow.Show(_results.rewards, null);
                return;
            }

            FireBossFightCompleteEvent();
            if (host.BeginNextStage() is { } nextStage)
                flow.Show(_results.rewards, () => host.Presenter.AfterAscension(_prevStageArchetype, nextStage));
            else
                flow.HandleErrorThenRestart(response);
        }

        private void FireBossFightCompleteEvent()
        {
            TutorialEvents.Fire("bossfight_complete");
            if (host.ServerContent is { Archetype.IsEvent: false, currentStageIndex: var index })
                SingularAttributionService.TrackLevelComplete(host.CurrentStage!.stageData.id, index);
        }
    }
}
