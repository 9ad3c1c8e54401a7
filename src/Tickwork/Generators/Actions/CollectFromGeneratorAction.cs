/*
 * Adds the payout of a number of cycles to the player's currency, then restarts production and
 * sets the matching state. Load must supply the generator and the count before the bus calls Do.
 */
namespace Tickwork;

/// <summary>Pays out finished cycles and starts the next one now.</summary>
public class CollectFromGeneratorAction(ICurrencyManager currencyManager, IEconomy economy, ITimerService timerService) : IAction
{
    public virtual Type[] dispatchAs { get; } = [typeof(CollectFromGeneratorAction)];
    public virtual IGenerator generator { get; protected set; } = null!;

    /// <summary>The number of cycles.</summary>
    public virtual ulong count { get; protected set; }

    protected IEconomy economy { get; } = economy;
    protected ITimerService timerService { get; } = timerService;

    public virtual void Load(IGenerator generator, ulong count) => (this.generator, this.count) = (generator, count);

    public virtual void Do()
    {
        // A payout of 5 with a count of 3 adds 15. A count of 0 adds nothing, yet the cycle below
        // still restarts.
        currencyManager.AddCurrencyAmount(generator.generatorBalanceData.payoutCurrencyId, generator.payout * count);
        UpdateGeneratorState();
    }

    public virtual void OnReturnToPool() => (generator, count) = (null!, 0);

    protected virtual void UpdateGeneratorState()
    {
        generator.generatorSavedData.BeginProduction(timerService.now);
        // An automated generator has to return to AutoCollect, as Produce would take it out of
        // that state after its first payout.
        generator.ChangeState(generator.IsAutomated() ? GeneratorStateType.AutoCollect : GeneratorStateType.Produce);
    }
}
