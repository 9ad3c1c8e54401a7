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

    /// <summary>
    /// An automated generator goes on from the end of the cycles that are paid, not from the frame that collects them. Otherwise an
    /// open window would earn less than a closed one, above all while it draws few frames.
    /// </summary>
    protected override void UpdateGeneratorState()
    {
        if (!generator.IsAutomated() || generator is GeneratorSim { IsChangingSpeed: true })
        {
            base.UpdateGeneratorState();
            return;
        }

        var saved = generator.generatorSavedData;
        saved.BeginProduction(saved.startProducingTime.AddSeconds(generator.speed * count));
        generator.ChangeState(GeneratorStateType.AutoCollect);
    }

    private DateTime GetCollectTime() =>
        generator.generatorState is AutoCollectState state ? state.lastFireTime : timerService.now;
}
