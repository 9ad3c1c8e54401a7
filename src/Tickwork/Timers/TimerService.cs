namespace Tickwork;

/// <summary>
/// Timers that compare dates instead of counting ticks, so one that fell behind by a month catches up in a single
/// evaluation. The clock only moves between frames, or by hand to replay the time the player was away.
/// </summary>
public class TimerService : ITimerService, IUpdateable
{
    public static readonly DateTime EPOCH = DateTime.UnixEpoch;

    private readonly IGlobalUpdateManager _globalUpdateManager;
    private readonly TimeProvider _clock;
    private readonly float _tickFrequency;
    private readonly List<TimerSubscription> _subscriptions = [];
    private readonly List<TimerSubscription> _subscriptionsToRemove = [];
    private readonly Dictionary<uint, TimerSubscription> _byId = [];

    // An automated generator subscribes anew at every collection.
    private readonly Stack<TimerSubscription> _spare = [];

    private DateTime _now;
    private float _timeLeft;
    private uint _nextId;
    private bool _hasRefusedLoop;

    public TimerService(IGlobalUpdateManager globalUpdateManager, float tickFrequency, TimeProvider? clock = null)
    {
        _globalUpdateManager = globalUpdateManager;
        _tickFrequency = tickFrequency;
        _clock = clock ?? TimeProvider.System;
        _now = RealTime;
    }

    public ISimulationLog Log { get; init; } = TraceLog.Instance;

    public virtual DateTime now => _now;

    private DateTime RealTime => _clock.GetUtcNow().UtcDateTime;

    public virtual void Load(Action<IService>? callback = null)
    {
        _globalUpdateManager.AddToUpdate(this);
        callback?.Invoke(this);
    }

    public virtual void Cleanup()
    {
        _globalUpdateManager.RemoveFromUpdate(this);
        _subscriptions.Clear();
        _subscriptionsToRemove.Clear();
        _byId.Clear();
        _nextId = 0;
    }

    public virtual bool Subscribe(ITimerListener listener, float duration, out uint requestId, bool loop) =>
        Subscribe(listener, duration, now, out requestId, loop);

    public virtual bool Subscribe(ITimerListener listener, float duration, DateTime initialTime, out uint requestId, bool loop)
    {
        var id = requestId = ++_nextId;
        if (loop && !(duration > 0))
        {
            RefuseLoop(listener, duration);
            return false;
        }

        var subscription = _spare.TryPop(out var spare) ? spare : new TimerSubscription();
        subscription.Start(id, listener, duration, initialTime, loop);

        // Known before its first evaluation: the listener may well unsubscribe from inside it.
        _byId[id] = subscription;
        if (now > initialTime && Evaluate(subscription, now) && !loop)
        {
            _byId.Remove(id);
            _subscriptionsToRemove.Remove(subscription);
            return false;
        }

        _subscriptions.Add(subscription);
        return true;
    }

    public virtual void Unsubscribe(uint id)
    {
        if (!_byId.TryGetValue(id, out var subscription) || subscription.IsCancelled)
            return;

        subscription.IsCancelled = true;
        _subscriptionsToRemove.Add(subscription);
    }

    public virtual bool Contains(uint id) => _byId.ContainsKey(id);

    public virtual void Tick(float timeElapsed)
    {
        _timeLeft += timeElapsed;
        RemoveCancelled();

        var current = now;
        for (var i = _subscriptions.Count - 1; i >= 0; i = Math.Min(i, _subscriptions.Count) - 1)
        {
            // A timer replaced earlier in this pass has had its cycles paid through its successor.
            var subscription = _subscriptions[i];
            if (!subscription.IsCancelled && Evaluate(subscription, current) && !subscription.Loop)
                Unsubscribe(subscription.Id);
        }
    }

    public virtual void DoUpdate(float deltaTime, float unscaledDeltaTime)
    {
        _now = RealTime;
        _timeLeft -= unscaledDeltaTime;
        if (_timeLeft <= 0)
            Tick(_tickFrequency);
    }

    public virtual long GetUnixTimeStampInSeconds() => (now - EPOCH).Ticks / TimeSpan.TicksPerSecond;

    public virtual long GetUnixTimeStampInMilliseconds() => (now - EPOCH).Ticks / TimeSpan.TicksPerMillisecond;

    /// <summary>Sets the clock until the next frame, without evaluating anything.</summary>
    public void MoveTo(DateTime time) => _now = time;

    /// <summary>Sets the clock and evaluates every timer at that time.</summary>
    public void EvaluateAt(DateTime time)
    {
        _now = time;
        Tick(0);
    }

    /// <summary>Puts the clock back to the real time and lets every timer catch up with it.</summary>
    public void ReturnToNormal()
    {
        _now = RealTime;
        Tick(_tickFrequency);
    }

    private bool Evaluate(TimerSubscription subscription, DateTime current)
    {
        var elapsed = (float)(current - subscription.InitialTime).TotalSeconds;
        var hasEnded = subscription.Duration <= elapsed;
        try
        {
            if (hasEnded)
                subscription.End(elapsed, current);
            else
                subscription.Listener.UpdateProgression(elapsed / subscription.Duration);
        }
        catch (Exception failure)
        {
            LogFailure(subscription, failure);
        }
        return hasEnded;
    }

    private void RemoveCancelled()
    {
        if (_subscriptionsToRemove.Count == 0)
            return;

        // By index: a listener that is told may cancel further timers.
        for (var i = 0; i < _subscriptionsToRemove.Count; i++)
        {
            var subscription = _subscriptionsToRemove[i];
            try
            {
                subscription.Listener.OnUnsubscribe();
            }
            catch (Exception failure)
            {
                LogFailure(subscription, failure);
            }
        }

        _subscriptions.RemoveAll(static subscription => subscription.IsCancelled);
        foreach (var subscription in _subscriptionsToRemove)
        {
            _byId.Remove(subscription.Id);
            subscription.Release();
            _spare.Push(subscription);
        }
        _subscriptionsToRemove.Clear();
    }

    private void RefuseLoop(ITimerListener listener, float duration)
    {
        if (!_hasRefusedLoop)
            Log.Error($"{listener.GetType().Name} asked for a looping timer of {duration} seconds; such timers never run.");
        _hasRefusedLoop = true;
    }

    private void LogFailure(TimerSubscription subscription, Exception failure) =>
        Log.Error($"The listener of timer {subscription.Id} failed: {failure}");

    private sealed class TimerSubscription
    {
        public uint Id { get; private set; }
        public ITimerListener Listener { get; private set; } = null!;
        public float Duration { get; private set; }
        public DateTime InitialTime { get; private set; }
        public bool Loop { get; private set; }
        public bool IsCancelled { get; set; }

        public void Start(uint id, ITimerListener listener, float duration, DateTime initialTime, bool loop) =>
            (Id, Listener, Duration, InitialTime, Loop, IsCancelled) = (id, listener, duration, initialTime, loop, false);

        public void Release() => Listener = null!;

        public void End(float elapsed, DateTime current)
        {
            var count = Loop ? (ulong)(elapsed / Duration) : 1;
            var covered = Duration * count;
            var logicalFireTime = AddWholeMilliseconds(InitialTime, covered);

            // Before the call, so that a listener that throws is not told of the same cycles again.
            if (Loop)
                InitialTime = AddWholeMilliseconds(current, covered - elapsed);
            Listener.OnTimerEnded(count, logicalFireTime);
        }

        // Rounding keeps the noise of single precision out of the times that are saved and sent.
        private static DateTime AddWholeMilliseconds(DateTime time, double seconds) =>
            time.AddTicks((long)Math.Round(seconds * 1000, MidpointRounding.AwayFromZero) * TimeSpan.TicksPerMillisecond);
    }
}
