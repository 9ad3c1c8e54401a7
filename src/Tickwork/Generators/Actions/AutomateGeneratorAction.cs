namespace Tickwork;

/// <summary>Makes a generator collect by itself. Neither a waiting payout nor a running cycle is lost.</summary>
public class AutomateGeneratorAction(ICurrencyManager currencyManager) : IAction
{
    public virtual Type[] dispatchAs { get; } = [typeof(AutomateGeneratorAction)];
    public virtual IGenerator generator { get; protected set; } = null!;

    public virtual void Load(IGenerator generator) => this.generator = generator;

    public virtual void Do()
    {
        currencyManager.RemoveCurrencyAmount(generator.generatorBalanceData.automateCurrencyId, generator.costToAutomate);
        generator.generatorSavedData.Automate();
        if (generator.CanCollect())
            generator.Collect(1);
        generator.ChangeState(GeneratorStateType.AutoCollect);
    }

    public virtual void OnReturnToPool() => generator = null!;
}
