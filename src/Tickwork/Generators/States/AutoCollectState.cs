namespace Tickwork;

/// <summary>The generator collects by itself. Cycles shorter than half a second are collected several at a time.</summary>
public class AutoCollectState(IGenerator generator, ITimerService timerService) : GeneratorState, ITimerListener
{
    private uint _requestId;
    private bool _isFiring;
    private float _progress;

    public override bool canIncrementGeneratorUnit => true;

    /// <summary>Only the state itself may collect.</summary>
    public override bool canCollect => _isFiring;

    public override float progress => _progress;

    /// <summary>When the last collected cycle ended, which is a little before it was collected.</summary>
    public DateTime lastFireTime { get; private set; }

    /// <summary>The length of the fewest whole cycles that last half a second.</summary>
    public virtual float collectDuration => (float)(IsBatched
        ? LengthOfBatch(generator.speed, GeneratorBalanceData.MIN_UPDATE_INTERVAL / generator.speed)
        : generator.speed);

    /// <summary>The cycles in one <see cref="collectDuration"/>.</summary>
    public virtual float collectMultiplier => collectDuration / (float)generator.speed;

    private bool IsBatched => generator.speed < GeneratorBalanceData.MIN_UPDATE_INTERVAL;

    public override void Enter(IGeneratorState? previousState)
    {
        _isFiring = false;

        // Straight from waiting, the finished cycle's collection is still in the queue and has not restarted production
        // yet. Counting from the old start would pay for that cycle again, and for all the time it waited.
        SubscribeFrom(previousState is WaitToCollectState ? timerService.now : generator.generatorSavedData.startProducingTime);
    }

    public override void Exit(IGeneratorState? nextState) => timerService.Unsubscribe(_requestId);

    public override void RefreshTimer() => SubscribeFrom(generator.generatorSavedData.startProducingTime);

    public virtual void UpdateProgression(float progression) =>
        _progress = IsBatched ? collectMultiplier * progression % 1 : progression;

    public virtual void OnTimerEnded(ulong count, DateTime logicalFireTime)
    {
        lastFireTime = logicalFireTime;
        _isFiring = true;
        try
        {
            // Cut off, not rounded: a multiplier a hair under a whole number collects one cycle fewer.
            generator.Collect((ulong)(collectMultiplier * count));
        }
        finally
        {
            _isFiring = false;
        }
    }

    public virtual void OnUnsubscribe() { }

    private static double LengthOfBatch(double cycle, double cycles) =>
        cycles % 1 > 0 ? cycle * Math.Truncate(cycles) + cycle : cycles * cycle;

    private void SubscribeFrom(DateTime start)
    {
        timerService.Unsubscribe(_requestId);

        // The id goes straight into the field: a timer that is overdue collects inside this call, and the collection
        // has to find it there to replace it.
        timerService.Subscribe(this, collectDuration, start, out _requestId, loop: true);
    }
}
