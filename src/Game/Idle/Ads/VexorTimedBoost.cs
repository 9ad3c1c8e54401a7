/*
 * Keeps the boost active until the ad's end time by holding one timer on the simulation's timer
 * service. Load must run before the other methods, since it supplies that service. Each advance of
 * the ad replaces the timer, and its firing deactivates the boost and queues the expiration for
 * the server.
 */
using Tickwork;

namespace Game.Idle;

/// <summary>A <see cref="BoostAd"/> at work in the simulation: on from each advance until the ad's end.</summary>
public sealed class VexorTimedBoost(
    BoostAd boostAd, IBoostData data, IBoostSavedData savedData, IModifierManager modifierManager, IActionManager actionManager)
    : Boost(data, savedData, modifierManager, actionManager), ITimerListener
{
    private ITimerService _timerService = null!;
    private uint _requestId;

    public BoostAd boostAd { get; } = boostAd;

    public void Load(ITimerService timerService)
    {
        _timerService = timerService;
        boostAd.OnAdvance += OnDurationIncremented;
        if (boostSavedData.isActive)
            Subscribe();
    }

    public void Cleanup()
    {
        _timerService.Unsubscribe(_requestId);
        // Without this the ad's event would keep this boost referenced and go on calling it.
        boostAd.OnAdvance -= OnDurationIncremented;
    }

    public override void Deactivate()
    {
        base.Deactivate();
        _timerService.Unsubscribe(_requestId);
        IdleControllerQueue.Current.OnBoostExpiration();
    }

    void ITimerListener.OnTimerEnded(ulong count, DateTime logicalFireTime) => Deactivate();

    void ITimerListener.UpdateProgression(float progression) { }

    void ITimerListener.OnUnsubscribe() { }

    private void OnDurationIncremented()
    {
        if (!boostSavedData.isActive)
            Activate();
        // The old timer still has the earlier end, and left running it would deactivate the boost
        // too soon.
        _timerService.Unsubscribe(_requestId);
        Subscribe();
    }

    private void Subscribe() => _timerService.Subscribe(this, 0, boostAd.endAt.ToUtcDateTime(), out _requestId, loop: false);
}
