using System.Collections;

namespace Game.Framework.Utility;

/// <summary>Runs the goals of the start-up one after another, and tells the loading screen how it goes.</summary>
public sealed class GoalManager : Component
{
    private readonly List<Goal> _goals = [];
    private readonly Queue<Goal> _pendingGoals = [];

    /// <summary>Makes the routine for one attempt at a task, without starting it: an iterator method does just that.</summary>
    public delegate IEnumerator PerformTask(Task task);

    public event Action<Goal>? OnGoalStart;

    public event Action<Goal>? OnGoalComplete;

    public event Action<Goal>? OnGoalFailed;

    /// <summary>Nothing more happens until somebody calls <see cref="Goal.Retry"/>.</summary>
    public event Action<Goal>? OnGoalRetry;

    /// <summary>True after the last goal, false after one that failed.</summary>
    public event Action<bool>? OnFinished;

    /// <summary>
    /// The share of goals that are done, each time one has begun. It need not reach 1: see <see cref="OnFinished"/>.
    /// </summary>
    public event Action<float>? OnProgress;

    public Goal? CurrentGoal { get; private set; }

    /// <summary>
    /// True from <see cref="Run"/> to <see cref="OnFinished"/>. It hides the component's own property of this name.
    /// </summary>
    public new bool IsRunning { get; private set; }

    public Goal AddGoalWithTasks(string name, params PerformTask[] tasks)
    {
        var goal = new Goal(name, _goals.Count, this, tasks);
        goal.OnGoalCompleted += WhileCurrent(Complete);
        goal.OnGoalFailed += WhileCurrent(Fail);
        goal.OnGoalRetry += WhileCurrent(asking => Guard.Raise(OnGoalRetry, asking));
        _goals.Add(goal);
        return goal;
    }

    /// <summary>Queues all goals; the first begins in the next frame callback. False if a run is under way.</summary>
    public bool Run()
    {
        if (IsRunning)
            return false;

        _pendingGoals.Clear();
        _goals.ForEach(_pendingGoals.Enqueue);
        CurrentGoal = null;
        IsRunning = true;
        return true;
    }

    /// <summary>Aborts and forgets all goals, and drops every subscriber.</summary>
    public void Clear()
    {
        _goals.ForEach(goal => goal.Abort());
        _goals.Clear();
        _pendingGoals.Clear();
        CurrentGoal = null;
        IsRunning = false;
        OnGoalStart = OnGoalComplete = OnGoalFailed = OnGoalRetry = null;
        OnFinished = null;
        OnProgress = null;
    }

    public void PrintAuditState()
    {
        foreach (var task in _goals.SelectMany(goal => goal.Tasks))
            task.PrintAuditLog();
    }

    protected override void OnFrame() => StartGoals();

    protected override void OnLateFrame() => StartGoals();

    private void StartGoals()
    {
        while (IsRunning && CurrentGoal is null && _pendingGoals.TryPeek(out var goal))
        {
            StartupLogger.LogFormat("Starting {0}", goal.Name);
            CurrentGoal = goal;
            Guard.Raise(OnGoalStart, goal);
            goal.Run();
            Guard.Raise(OnProgress, 1 - (float)_pendingGoals.Count / _goals.Count);
        }
    }

    // A dialog from before a Clear can still retry its goal, whose outcome must not count for the new run.
    private Action<Goal> WhileCurrent(Action<Goal> handler) => goal =>
    {
        if (goal == CurrentGoal)
            handler(goal);
    };

    private void Complete(Goal goal)
    {
        _pendingGoals.Dequeue();
        CurrentGoal = null;
        Guard.Raise(OnGoalComplete, goal);
        if (_pendingGoals.Count > 0)
            return;

        IsRunning = false;
        Guard.Raise(OnFinished, true);
    }

    private void Fail(Goal goal)
    {
        IsRunning = false;
        CurrentGoal = null;
        Guard.Raise(OnGoalFailed, goal);
        Guard.Raise(OnFinished, false);
    }
}
