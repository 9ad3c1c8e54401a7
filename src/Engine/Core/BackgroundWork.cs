namespace Engine;

/// <summary>
/// Runs slow work away from the main thread and hands its result back on it, early in a frame. Under a host that waits for work,
/// jobs run one after another between two frames, so that no game time passes and their order is always the same.
/// </summary>
public sealed class BackgroundWork(bool holdsTime) : IDisposable
{
    private sealed record Job(Lazy<Task> Work, Action Finish);

    private readonly CancellationTokenSource _stopping = new();
    private readonly List<Job> _jobs = [];
    private readonly System.Collections.Concurrent.ConcurrentQueue<Action> _posted = [];

    public bool IsIdle => _jobs.Count == 0;

    /// <summary>
    /// Starts a job. If <paramref name="work"/> throws, that is logged and <paramref name="done"/> is not called.
    /// </summary>
    public void Run<T>(Func<CancellationToken, Task<T>> work, Action<T> done)
    {
        var stopping = _stopping.Token;
        var task = new Lazy<Task>(() => Task.Run(() => work(stopping)));
        _jobs.Add(new Job(task, () => done(((Task<T>)task.Value).GetAwaiter().GetResult())));
        if (!holdsTime)
            _ = task.Value;
    }

    /// <summary>Has <paramref name="action"/> called on the main thread in the next frame. Any thread may call this.</summary>
    public void Post(Action action) => _posted.Enqueue(action);

    /// <summary>
    /// Blocks until no job is left or <paramref name="patience"/> is used up. For the last requests before quitting.
    /// </summary>
    public void Finish(TimeSpan patience)
    {
        using var timeout = new CancellationTokenSource(patience);
        while (_jobs.Count > 0 && WaitFor(_jobs[0], timeout.Token))
            Complete(0);
    }

    public void Dispose()
    {
        _stopping.Cancel();
        _jobs.Clear();
    }

    internal void Deliver()
    {
        // Jobs that a result starts belong to the next frame: a request that is retried for ever must not hold this one.
        for (int index = 0, left = _jobs.Count; left > 0 && index < _jobs.Count; left--)
        {
            if (holdsTime ? WaitFor(_jobs[index], CancellationToken.None) : _jobs[index].Work.Value.IsCompleted)
                Complete(index);
            else
                index++;
        }

        for (var left = _posted.Count; left > 0 && _posted.TryDequeue(out var action); left--)
            Guard.Raise(action);
    }

    private static bool WaitFor(Job job, CancellationToken timeout)
    {
        job.Work.Value.WaitAsync(timeout).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();
        return job.Work.Value.IsCompleted;
    }

    private void Complete(int index)
    {
        var job = _jobs[index];
        _jobs.RemoveAt(index);
        Guard.Raise(job.Finish);
    }
}
