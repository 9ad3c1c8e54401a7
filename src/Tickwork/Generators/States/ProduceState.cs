/*
 * Runs one timer that does not loop, counted from the saved start time. A timer that fires and a
 * RefreshTimer that finds the cycle over both go through EndCycle, which moves the generator to
 * WaitToCollect.
 */
namespace Tickwork;

/// <summary>One cycle is running.</summary>
public class ProduceState(IGenerator generator, ITimerService timerService) : GeneratorState, ITimerListener
{
    private uint _requestId;
    private float _progress;

    public override bool canIncrementGeneratorUnit => true;
    public override bool canAutomate => true;
    public override float progress => _progress;

    private DateTime StartTime => generator.generatorSavedData.startProducingTime;

    public override void Enter(IGeneratorState? previousState) => Subscribe();

    public override void Exit(IGeneratorState? nextState) => timerService.Unsubscribe(_requestId);

    public override void RefreshTimer()
    {
        timerService.Unsubscribe(_requestId);
        // With 8 seconds of a 10 second cycle gone, a new length of 5 ends it here at once, while
        // 9 subscribes from the old start and leaves 1 second.
        if ((float)(timerService.now - StartTime).TotalSeconds >= (float)generator.speed)
            EndCycle();
        else
            Subscribe();
    }

    public virtual void UpdateProgression(float progression) => _progress = progression;

    public virtual void OnTimerEnded(ulong count, DateTime logicalFireTime) => EndCycle();

    public virtual void OnUnsubscribe() { }

    private void Subscribe() => timerService.Subscribe(this, (float)generator.speed, StartTime, out _requestId, loop: false);

    private void EndCycle()
    {
        // RefreshTimer can end the cycle with no last progress report, so the bar is filled here.
        _progress = 1;
        generator.ChangeState(GeneratorStateType.WaitToCollect);
    }
}
