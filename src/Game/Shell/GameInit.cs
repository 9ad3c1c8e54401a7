/*
 * Provides the game's services on the first frame and then runs the start-up as goals: the
 * simulation, the login and the main operation's content. The loading screen follows the goals
 * through their events, and a goal that asks for a retry brings up an error dialog. Each task
 * method is a coroutine that reports its outcome through its Task. After that, pausing and
 * resuming are passed on to the simulation.
 */
using System.Collections;
using Engine.Authoring;
using Game.Account;
using Game.Framework;
using Game.Framework.Utility;
using Game.Idle;
using Game.Online.Resources;
using Goal = Game.Framework.Utility.Goal;

namespace Game.Shell;

/// <summary>Stand-in: the game's application object. It signs in and runs the main operation, without a screen.</summary>
public sealed class GameInit : QZApp
{
    [Authored(Required = true)] private StartupLoadingScreen _loadingScreen = null!;

    /// <summary>
    /// Looked up at each use, because the logger is provided only in OnFirstFrame.
    /// </summary>
    private static ErrorLogger Errors => ServiceManager.Resolve<ErrorLogger>();

    private static TickworkService Simulation => ServiceManager.Resolve<TickworkService>();

    public override void ConfigureGoalManager(GoalManager goalManager)
    {
        // The goal's name doubles as the language key of the header, so renaming a goal in
        // AddGoals needs a matching text.
        goalManager.OnGoalStart += goal => _loadingScreen.SetHeader(LanguageManager.Get(goal.Name));
        goalManager.OnProgress += _loadingScreen.SetProgress;
        goalManager.OnGoalRetry += OfferRetry;
    }

    public override void AddGoals(GoalManager goalManager)
    {
        goalManager.AddGoalWithTasks("Load_InitializeTickwork", TaskInitializeTickwork);
        goalManager.AddGoalWithTasks("Load_LoginGameServer", TaskLoginGameServer);
        goalManager.AddGoalWithTasks("Load_InitializeMainIdleContent", TaskLoadMainIdleContent);
    }

    protected override void OnFirstFrame()
    {
        ServiceManager.ProvideWithDefaultContainer<ErrorLogger>(new ErrorPanel.Logger());
        Initialize(typeof(GameInit).Assembly);
        ProvideComponent<TickworkService>();
        ServiceManager.ProvideWithDefaultContainer(new WaitForIdleService());
        // Comes last, because the tasks resolve services that are provided above.
        InitiateGoals();
    }

    protected override void OnPaused(bool paused)
    {
        // A pause may come before OnFirstFrame has provided the simulation, and then there is
        // nothing to suspend.
        if (!ServiceManager.Exists<TickworkService>())
            return;

        if (paused)
            Simulation.HandleSuspend();
        else
            Simulation.HandleResume(wasRealResume: true, force: false);
    }

    /// <summary>
    /// Both buttons open the store page, so neither choice leads on into the game.
    /// </summary>
    protected override void OnVersionBelowMinimum(string minimumVersion) => Errors.DoStandardError(
        LanguageManager.Get("ErrorBelowMinimum"),
        LanguageManager.Get("ErrorBelowMinimumText", minimumVersion, BuildVersion.ClientVersion),
        onConfirm: AppStoreUtility.OpenGamePage,
        onCancel: AppStoreUtility.OpenGamePage,
        unlockUI: false);

    private static IEnumerator TaskInitializeTickwork(Task task)
    {
        // Success is handed over as the callback, so the coroutine may end before the task does.
        Simulation.Initialize(task.Success);
        // Makes the method an iterator, which the IEnumerator return type needs when there is
        // nothing to wait for.
        yield break;
    }

    private static IEnumerator TaskLoginGameServer(Task task)
    {
        // The answer arrives in one of the two callbacks, so the coroutine waits below until the
        // task is complete.
        User.Fetch(_ => task.Success(), _ => task.Retry());
        yield return task.WaitForComplete();
    }

    private static IEnumerator TaskLoadMainIdleContent(Task task)
    {
        // The content is read only once the cache is ready. The next line relies on a first
        // character with main content, as the exclamation marks check nothing at run time.
        yield return ServiceManager.Resolve<ResourceCache>().WaitForComplete();
        Simulation.SetContent(Character.GetFirst()!.main_content!);
        task.Success();
    }

    /// <summary>
    /// Title and body fall back separately, so a goal's error that has only a title still gets the
    /// general text.
    /// </summary>
    private static void OfferRetry(Goal goal) => Errors.DoStandardError(
        goal.DisplayError?.title ?? LanguageManager.Get("Error"),
        goal.DisplayError?.body ?? LanguageManager.Get("ErrorStartupText"),
        onConfirm: () => goal.Retry(),
        onCancel: null,
        unlockUI: false);
}
