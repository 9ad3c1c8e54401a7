using Tickwork;

namespace Game.Idle;

/// <summary>Automates a generator, and tells the server.</summary>
public sealed class SyncedAutomateGeneratorAction(ICurrencyManager currencyManager) : AutomateGeneratorAction(currencyManager)
{
    public override void Do()
    {
        IdleControllerQueue.Current.OnAutomateGenerator(generator.ServerId(), generator.costToAutomate);
        base.Do();
    }
}
