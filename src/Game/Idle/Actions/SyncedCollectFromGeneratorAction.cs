using Tickwork;

namespace Game.Idle;

/// <summary>Collects finished cycles, and tells the server.</summary>
public sealed class SyncedCollectFromGeneratorAction(
    ICurrencyManager currencyManager, IEconomy economy, ITimerService timerService)
    : CollectFromGeneratorAction(currencyManager, economy, timerService)
{
    public override void Do()
    {
        var (saved, payout) = (generator.generatorSavedData, generator.payout);
        IdleControllerQueue.Current.OnCollectGenerator(
            generator.ServerId(), count, payout * count, GetCollectTime(), saved.isAutomated, saved.generatorUnit, payout);
        base.Do();
    }

    private DateTime GetCollectTime() =>
        generator.generatorState is AutoCollectState state ? state.lastFireTime : timerService.now;
}
