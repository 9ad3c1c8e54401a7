using Tickwork;

namespace Game.Idle;

/// <summary>Buys a generator, and tells the server.</summary>
public sealed class SyncedBuyGeneratorAction(ICurrencyManager currencyManager, ITimerService timerService)
    : BuyGeneratorAction(currencyManager, timerService)
{
    public override void Do()
    {
        IdleControllerQueue.Current.OnPurchaseGenerator(generator.ServerId(), generator.costToBuy);
        base.Do();
    }
}
