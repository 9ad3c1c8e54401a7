using System.Collections;

namespace Game.Framework.Utility;

/// <summary>
/// One piece of start-up work. Its routine reports once for each attempt, with <see cref="Success"/>, <see cref="Retry()"/> or
/// <see cref="Failed()"/>; one that reports from a callback ends with <c>yield return task.WaitForComplete()</c>.
/// </summary>
public sealed class Task
{
    private readonly Goal _goal;
    private readonly GoalManager.PerformTask _performTask;
    private readonly List<string> _auditLog = [];
    private Routine? _attempt;

    public Task(Goal goal, GoalManager.PerformTask performTask, Action<Task> onStatusChanged)
    {
        _goal = goal;
        _performTask = performTask;
        OnStatusChanged += onStatusChanged;
        Action = performTask(this);
    }

    /// <summary>Raised after every report.</summary>
    public event Action<Task>? OnStatusChanged;

    public enum Status { Pending, Executing, Success, Failed, Retry }

    public Status CurrentStatus { get; private set; }

    /// <summary>The steps of the current attempt.</summary>
    public IEnumerator Action { get; private set; }

    public bool IsRunning => CurrentStatus == Status.Executing;

    public bool HasFailed => CurrentStatus == Status.Failed;

    public bool ShouldRetry => CurrentStatus == Status.Retry;

    public bool IsDone => CurrentStatus is Status.Success or Status.Failed;

    /// <summary>
    /// Starts the attempt, which may have reported by the time this returns. False if it is under way already.
    /// </summary>
    public bool Run(GoalManager manager)
    {
        if (IsRunning)
            return false;

        CurrentStatus = Status.Executing;
        _attempt = manager.StartRoutine(Action);
        return true;
    }

    public void ResetForRetry()
    {
        CurrentStatus = Status.Pending;
        Action = _performTask(this);
    }

    public void Success() => Report(Status.Success);

    public void Retry() => Retry("");

    /// <param name="error">For the log and for analytics.</param>
    /// <param name="displayError">For the player, in place of the standard words.</param>
    public void Retry(string error, GoalError? displayError = null)
    {
        _goal.LastError = error;
        _goal.DisplayError = displayError ?? _goal.DisplayError;
        Report(Status.Retry);
    }

    public void Failed() => Failed("");

    /// <summary>Ends the goal, and with it the start-up.</summary>
    public void Failed(string error)
    {
        _goal.LastError = error;
        Report(Status.Failed);
    }

    public CompletionWait WaitForComplete() => new(this);

    /// <summary>Notes how far the task has come, for <see cref="PrintAuditLog"/>.</summary>
    public void LogAudit(string? message)
    {
        if (message is not null)
            _auditLog.Add(message);
    }

    public void PrintAuditLog()
    {
        Log.Info("[Task] Failure Audit Log:");
        foreach (var line in _auditLog)
            Log.Info($"[Task] {line}");
    }

    /// <summary>A routine that threw will never report, and the start-up would wait for it for ever.</summary>
    internal void FailIfCrashed()
    {
        if (IsRunning && _attempt?.Failure is { } failure)
            Failed(failure.Message);
    }

    private void Report(Status status)
    {
        CurrentStatus = status;
        OnStatusChanged?.Invoke(this);
    }

    /// <summary>Holds a routine until the task has reported.</summary>
    public sealed class CompletionWait(Task task) : IWait
    {
        public bool KeepWaiting => task.IsRunning;
    }
}
