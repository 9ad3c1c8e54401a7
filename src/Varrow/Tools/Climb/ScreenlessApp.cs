using Game.Framework;
using Game.Idle;
using Game.Online.GameServer;
using Game.Rewards;
using Game.Rewards.Core.Loot;
using Tickwork;

namespace Varrow.Tools.Climb;

/// <summary>The game's application without its screens: the same services, and a presenter that shows nothing.</summary>
internal sealed class ScreenlessApp : QZApp, IIdlePresenter, IRewardFlow
{
    /// <summary>What the last absence has earned, until somebody takes it.</summary>
    public EarningsWhileAway Welcome { get; set; }

    public TickworkService Simulation { get; private set; } = null!;

    /// <param name="onError">Gets the words of each error dialog.</param>
    public void ProvideServices(Action<string> onError)
    {
        ServiceManager.ProvideWithDefaultContainer<ErrorLogger>(new Dialogs(onError));
        Initialize(typeof(QZApp).Assembly);

        // As a service, the application would answer a teardown by loading the title screen.
        ServiceManager.Remove<QZApp>();
        ProvideComponent<TickworkService>();
        Simulation = ServiceManager.Resolve<TickworkService>();
        Simulation.Presenter = this;
    }

    IRewardFlow IIdlePresenter.CreateGoalFlow(Reward[] expectedRewards) => this;

    IRewardFlow IIdlePresenter.CreateAscensionFlow() => this;

    void IIdlePresenter.AfterGoal(IStage stage, Action next) => next();

    void IIdlePresenter.AfterAscension(StageArchetype? finished, IStage nextStage) { }

    void IIdlePresenter.WelcomeBack(EarningsWhileAway earnings, bool flushIdle) => Welcome = earnings;

    void IRewardFlow.Lock() { }

    void IRewardFlow.LockQuiet() { }

    void IRewardFlow.Unlock() { }

    void IRewardFlow.ShowEarlyIfPossible() { }

    void IRewardFlow.Show(GrantableReward[] actualRewards, Action? next) => next?.Invoke();

    void IRewardFlow.Cancel() { }

    void IRewardFlow.HandleError(Response response) => ErrorLogger.HandleError(response);

    void IRewardFlow.HandleErrorThenRestart(Response response) =>
        IdleControllerQueue.HandleErrorAndRestart(response, unlockUI: false);

    protected override void OnPaused(bool paused)
    {
        if (paused)
            Simulation.HandleSuspend();
        else
            Simulation.HandleResume(wasRealResume: true, force: false);
    }

    private sealed class Dialogs(Action<string> onError) : ErrorLogger
    {
        public override void OnError(string title, string explanation, Action? onConfirm, Action? onCancel) =>
            onError($"{title}: {explanation}");
    }
}
