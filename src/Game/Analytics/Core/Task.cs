using System.Collections;

namespace Game.Analytics.Core;

/// <summary>A routine that can be paused and stopped, and that outlives scenes and restarts of the game.</summary>
public sealed class Task
{
    private readonly TaskManager.TaskState _task;

    /// <param name="persistent">It also outlives <see cref="TaskManager.Reset"/>.</param>
    public Task(IEnumerator? c, bool autoStart = true, bool persistent = false)
    {
        _task = TaskManager.CreateTask(c, persistent);
        _task.Finished += manual => Finished?.Invoke(manual);
        if (autoStart)
            Start();
    }

    /// <summary>Raised when the routine has ended or thrown, but not when it is stopped.</summary>
    public event FinishedHandler? Finished;

    /// <summary>What to yield to wait for the task. Null until it has started.</summary>
    public Routine? Routine { get; private set; }

    public bool Running => _task.Running;

    public bool Paused => _task.Paused;

    public void Start() => Routine = _task.Start();

    public void Stop() => _task.Stop();

    public void Pause() => _task.Pause();

    public void Unpause() => _task.Unpause();
}

public delegate void FinishedHandler(bool manual);
