using System.Collections;

namespace Game.Analytics;

/// <summary>Gathers items in a batch, and at each heartbeat hands it over if it is full or its time is up.</summary>
public class BatchManager<T>
{
    private readonly CoroutineService _coroutineService;
    private float _heartbeatSeconds;
    private IEnumerator? _heartbeat;

    /// <param name="heartbeatInterval">In seconds of game time.</param>
    public BatchManager(
        CoroutineService coroutineService, int batchCapacity, double batchTimeoutSeconds, float heartbeatInterval)
    {
        (_coroutineService, _heartbeatSeconds) = (coroutineService, heartbeatInterval);
        (BatchCapacity, BatchTimeoutSeconds) = (batchCapacity, batchTimeoutSeconds);
        RotateBatch();
    }

    /// <summary>Raised when the next batch is already open.</summary>
    public event Action<List<T>>? OnBatchExpired;

    protected IBatchContainer<T> CurrentBatch { get; private set; } = null!;

    protected int BatchCapacity { get; private set; }

    protected double BatchTimeoutSeconds { get; private set; }

    public void Start()
    {
        if (_heartbeat is not null)
            return;

        _heartbeat = Beat();
        OnStart();
        _coroutineService.StartRoutine(_heartbeat);
    }

    public void Stop()
    {
        if (_heartbeat is not null)
            _coroutineService.StopRoutine(_heartbeat);
        _heartbeat = null;
    }

    public void RestartHeartbeat(bool onlyIfStarted)
    {
        if (onlyIfStarted && _heartbeat is null)
            return;

        Stop();
        Start();
    }

    public virtual void Add(T item) => CurrentBatch.Add(item);

    /// <summary>Hands over the open batch now, even if it is empty.</summary>
    public virtual void Flush() => CurrentBatch.Expire();

    /// <summary>Sets the capacity from the next batch on.</summary>
    public void SetCapacity(int batchCapacity) => BatchCapacity = batchCapacity;

    /// <summary>Sets the timeout from the next batch on.</summary>
    public void SetTimeoutSeconds(double batchTimeoutSeconds) => BatchTimeoutSeconds = batchTimeoutSeconds;

    public void SetHeartbeat(float heartbeatInterval)
    {
        if (heartbeatInterval == _heartbeatSeconds)
            return;

        _heartbeatSeconds = heartbeatInterval;
        RestartHeartbeat(onlyIfStarted: true);
    }

    protected virtual void RotateBatch() => Open(new BatchContainer<T>(BatchCapacity, BatchTimeoutSeconds));

    protected virtual void CheckBatchExpired()
    {
        var (batch, now) = (CurrentBatch, Time.Clock.GetUtcNow().ToUnixTimeSeconds());
        if (batch.Count > 0 && (batch.Count >= batch.Capacity || batch.ExpiresTimestamp < now))
            batch.Expire();
    }

    protected virtual void OnHeartbeat() => CheckBatchExpired();

    protected virtual void OnStart() { }

    protected void Open(IBatchContainer<T> batch)
    {
        CurrentBatch = batch;
        batch.OnExpired += items =>
        {
            RotateBatch();
            Guard.Raise(OnBatchExpired, items);
        };
    }

    private IEnumerator Beat()
    {
        while (true)
        {
            OnHeartbeat();
            yield return Yielders.Seconds(_heartbeatSeconds);
        }
    }
}
