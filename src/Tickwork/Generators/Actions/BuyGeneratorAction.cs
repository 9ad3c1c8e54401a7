/*
 * Charges for a generator, records the purchase and sets it producing. Load must supply the
 * generator before the bus calls Do, and OnReturnToPool lets go of it after delivery.
 */
namespace Tickwork;

/// <summary>Buys a generator's first unit and starts its first cycle.</summary>
public class BuyGeneratorAction(ICurrencyManager currencyManager, ITimerService timerService) : IAction
{
    public virtual Type[] dispatchAs { get; } = [typeof(BuyGeneratorAction)];
    public virtual IGenerator generator { get; protected set; } = null!;

    public virtual void Load(IGenerator generator) => this.generator = generator;

    public virtual void Do()
    {
        // Payment comes first, so an exception there ends Do before the generator's record is
        // touched.
        PayForGenerator();
        generator.generatorSavedData.BuyGenerator(generator.generatorUnitTargetSequence);
        UnlockGenerator();
        UpdateGeneratorState();
    }

    public virtual void OnReturnToPool() => generator = null!;

    protected virtual void PayForGenerator() =>
        currencyManager.RemoveCurrencyAmount(generator.generatorBalanceData.buyCurrencyId, generator.costToBuy);

    protected virtual void UnlockGenerator()
    {
        if (!generator.generatorSavedData.isUnlocked)
            generator.generatorSavedData.Unlock();
    }

    protected virtual void UpdateGeneratorState()
    {
        generator.RefreshCache();
        // The start time is handed over before the state changes, so code that reacts to Produce
        // runs after the cycle has begun.
        generator.generatorSavedData.BeginProduction(timerService.now);
        generator.ChangeState(GeneratorStateType.Produce);
    }
}
