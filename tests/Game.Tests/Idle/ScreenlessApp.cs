using System.Collections;
using Game.Account;
using Game.Framework;
using Game.Framework.Utility;
using Game.Idle;
using Game.Online.Resources;
using Game.Shell;
using Task = Game.Framework.Utility.Task;

namespace Game.Tests.Idle;

/// <summary>An application that signs in and runs the main operation, and nothing else: hours of it pass in moments.</summary>
public sealed class ScreenlessApp : QZApp
{
    private static TickworkService Simulation => ServiceManager.Resolve<TickworkService>();

    public override void AddGoals(GoalManager goalManager) => goalManager.AddGoalWithTasks("Load_InitializeMainIdleContent", Begin);

    protected override void OnFirstFrame()
    {
        ServiceManager.ProvideWithDefaultContainer(new ErrorLogger());
        Initialize(typeof(GameInit).Assembly);
        ProvideComponent<TickworkService>();
        InitiateGoals();
    }

    protected override void OnPaused(bool paused)
    {
        if (paused)
            Simulation.HandleSuspend();
        else
            Simulation.HandleResume(wasRealResume: true, force: false);
    }

    private static IEnumerator Begin(Task task)
    {
        var isSignedIn = false;
        Simulation.Initialize(() => User.Fetch(_ => isSignedIn = true, _ => task.Failed()));
        while (!isSignedIn || ServiceManager.Resolve<ResourceCache>().IsFetching)
            yield return null;

        Simulation.SetContent(Character.GetFirst()!.main_content!);
        task.Success();
    }
}
