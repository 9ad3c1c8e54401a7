/*
 * Boots the game without panels, acting both as the application object and as the simulation's
 * presenter. OnFirstFrame registers the services and starts the goals, of which Begin comes last:
 * it fetches the user and hands the operation to the simulation. Where a player would have to
 * answer, the code goes on by itself, passing over reward displays and accepting purchases. Errors
 * and earnings are collected in Dialogs and Welcomes for whoever drives the run.
 */
using System.Collections;
using Game.Account;
using Game.Framework.Utility;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;
using Game.Rewards.Core.Loot;
using Tickwork;
using Character = Game.Account.Character;

namespace Game.Shell;

/// <summary>
/// An application that signs in and runs the main operation, and shows nothing: hours of it pass in moments. What a player
/// would have had to read is noted.
/// </summary>
public sealed class ScreenlessApp : QZApp, IIdlePresenter
{
    /// <summary>
    /// Confirm is what the confirming button would have done. Nothing in this class runs it, and it
    /// may be null.
    /// </summary>
    public List<(string Title, string Text, Action? Confirm)> Dialogs { get; } = [];

    public List<EarningsWhileAway> Welcomes { get; } = [];

    /// <summary>
    /// Null until OnFirstFrame has registered the service.
    /// </summary>
    public TickworkService Simulation { get; private set; } = null!;

    /// <summary>The one of this run, if its first frame has been.</summary>
    public static ScreenlessApp? Current => ServiceManager.Find<QZApp>() as ScreenlessApp;

    protected override string SceneName => GameSession.ScreenlessScene;

    /// <summary>
    /// Confirming such an entry restarts the whole game; it does not retry the goal alone.
    /// </summary>
    public override void ConfigureGoalManager(GoalManager goalManager) =>
        goalManager.OnGoalRetry += goal => Dialogs.Add((goal.Name, goal.LastError, ServiceManager.OnTeardown));

    public override void AddGoals(GoalManager goalManager) =>
        goalManager.AddGoalWithTasks("Load_InitializeMainIdleContent", Begin);

    IRewardFlow IIdlePresenter.CreateGoalFlow(Reward[] expectedRewards) => new UnseenFlow();

    IRewardFlow IIdlePresenter.CreateAscensionFlow() => new UnseenFlow();

    /// <summary>
    /// The continuation has to be called, as no panel is there to do it on closing.
    /// </summary>
    void IIdlePresenter.AfterGoal(IStage stage, Action next) => next();

    void IIdlePresenter.AfterAscension(StageArchetype? finished, IStage nextStage) { }

    void IIdlePresenter.WelcomeBack(EarningsWhileAway earnings, bool flushIdle)
    {
        Welcomes.Add(earnings);
        if (flushIdle)
            Simulation.ControllerQueue.TryFlush();
    }

    protected override void OnFirstFrame()
    {
        // Registered before Initialize, so that errors raised while the services are set up are
        // recorded too.
        ServiceManager.ProvideWithDefaultContainer<ErrorLogger>(new DialogRecorder(this));
        Initialize(typeof(ScreenlessApp).Assembly);
        ServiceManager.ProvideWithDefaultContainer<Online.GameServer.Purchasing.PurchaseService>(
            new Purchasing.PurchaseService());
        ProvideComponent<TickworkService>();
        Simulation = TickworkService.Current;
        // Set before the goals start, since Begin initializes the simulation.
        Simulation.Presenter = this;
        InitiateGoals();
    }

    protected override void AskAtTill(Online.Platform.Payments.StoreProduct product, Action<bool> answer) => answer(true);

    protected override void OnPaused(bool paused)
    {
        // Before the first frame Current is not this object and Simulation is still null, so the
        // check also guards the calls below. After a restart it keeps a replaced instance out.
        if (Current != this)
            return;

        if (paused)
            Simulation.HandleSuspend();
        else
            Simulation.HandleResume(wasRealResume: true, force: false);
    }

    private IEnumerator Begin(Task task)
    {
        var isAnswered = false;
        // Success and failure both set the flag, which only says that the fetch is over. What it
        // brought is checked after the wait.
        Simulation.Initialize(() => User.Fetch(_ => isAnswered = true, _ => isAnswered = true));
        while (!isAnswered || ResourceCache.Current.IsFetching)
            yield return null;

        // A missing character, missing content and content without its Archetype all fail this
        // pattern, so SetContent receives only an operation whose definition is loaded.
        if (Character.GetFirst()?.main_content is not { Archetype: not null } operation)
        {
            task.Retry("The player or the definitions did not come.");
            yield break;
        }

        Simulation.SetContent(operation);
        task.Success();
    }

    private sealed class DialogRecorder(ScreenlessApp app) : ErrorLogger
    {
        /// <summary>
        /// The cancel action is dropped: a recorded dialog can only be confirmed.
        /// </summary>
        public override void OnError(string title, string explanation, Action? onConfirm, Action? onCancel) =>
            app.Dialogs.Add((title, explanation, onConfirm));
    }

    private sealed class UnseenFlow : IRewardFlow
    {
        public void Lock() { }

        public void LockQuiet() { }

        public void Unlock() { }

        public void ShowEarlyIfPossible() { }

        /// <summary>
        /// Runs the continuation at once, since whatever follows the reward would otherwise wait
        /// for a display that never opens.
        /// </summary>
        public void Show(GrantableReward[]? actualRewards, Action? next) => next?.Invoke();

        public void Cancel() { }

        public void HandleError(Response response) => ErrorLogger.HandleError(response);

        public void HandleErrorThenRestart(Response response) =>
            IdleControllerQueue.HandleErrorAndRestart(response, unlockUI: false);
    }
}
