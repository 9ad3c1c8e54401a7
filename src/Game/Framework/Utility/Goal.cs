using System.Collections;

namespace Game.Framework.Utility;

/// <summary>A named step of the start-up: tasks that run side by side until all have reported or one has failed.</summary>
public sealed class Goal
{
    private readonly List<Task> _retryTasks = [];
    private IEnumerator? _polling;
    private bool _running;
    private double _startTime;

    public Goal(string name, int index, GoalManager manager, params GoalManager.PerformTask[] tasks)
    {
        Name = name;
        Index = index;
        Manager = manager;
        Tasks = Array.ConvertAll(tasks, perform => new Task(this, perform, OnTaskStatusChanged));
    }

    public event Action<Goal>? OnGoalCompleted;

    public event Action<Goal>? OnGoalFailed;

    /// <summary>A listener calls <see cref="Retry"/>, now or later. Without a listener the goal counts as completed.</summary>
    public event Action<Goal>? OnGoalRetry;

    /// <summary>The name, which is also the language key of the line that the loading screen shows.</summary>
    public string Name { get; }

    public int Index { get; }

    public GoalManager Manager { get; }

    /// <summary>All tasks at first; after a retry, those that asked for it.</summary>
    public IReadOnlyList<Task> Tasks { get; private set; }

    public IReadOnlyList<Task> RetryTasks => _retryTasks;

    /// <summary>What the last task that asked for a retry, or failed, gave as its reason.</summary>
    public string LastError { get; internal set; } = "";

    public GoalError? DisplayError { get; internal set; }

    /// <summary>Seconds since the goal began, retries included.</summary>
    public float Duration => (float)(Time.RealSinceStart - _startTime);

    /// <summary>False if it has been run before and not aborted.</summary>
    public bool Run()
    {
        if (_running)
            return false;

        _running = true;
        _startTime = Time.RealSinceStart;
        StartPolling();
        return true;
    }

    /// <summary>Runs again the tasks that asked for it. False if none did.</summary>
    public bool Retry()
    {
        if (_retryTasks.Count == 0)
            return false;

        Tasks = [.. _retryTasks];
        _retryTasks.Clear();
        foreach (var task in Tasks)
            task.ResetForRetry();
        StartPolling();
        return true;
    }

    /// <summary>Stops the tasks where they stand; no outcome follows.</summary>
    public void Abort()
    {
        _running = false;
        StopPolling();
        foreach (var task in Tasks)
            Manager.StopRoutine(task.Action);
    }

    private void StartPolling()
    {
        StopPolling();
        _polling = Poll();
        Manager.StartRoutine(_polling);
    }

    private void StopPolling()
    {
        if (_polling is not null)
            Manager.StopRoutine(_polling);
    }

    private IEnumerator Poll()
    {
        DisplayError = null;
        foreach (var task in Tasks)
            task.Run(Manager);

        while (!HasFailedTask() && Tasks.Any(task => task.IsRunning))
            yield return null;

        if (HasFailedTask())
        {
            Abort();
            OnGoalFailed?.Invoke(this);
        }
        else if (_retryTasks.Count > 0 && OnGoalRetry is not null)
        {
            OnGoalRetry(this);
        }
        else
        {
            OnGoalCompleted?.Invoke(this);
        }
    }

    private bool HasFailedTask()
    {
        foreach (var task in Tasks)
            task.FailIfCrashed();
        return Tasks.Any(task => task.HasFailed);
    }

    private void OnTaskStatusChanged(Task task)
    {
        if (task.ShouldRetry && !_retryTasks.Contains(task))
            _retryTasks.Add(task);
    }
}
