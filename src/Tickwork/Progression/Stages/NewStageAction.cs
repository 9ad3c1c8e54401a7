namespace Tickwork;

/// <summary>Starts a stage from nothing: the player's money is set to its start amount, whatever it was.</summary>
public class NewStageAction(ICurrencyManager currencyManager, IDifficultyManager difficultyManager) : IAction
{
    public virtual Type[] dispatchAs { get; } = [typeof(NewStageAction)];
    public virtual IStage stage { get; protected set; } = null!;

    public virtual void Load(IStage stage) => this.stage = stage;

    public virtual void Do()
    {
        GetStartingCurrency();
        stage.stageSavedData.BeginStage();
    }

    public virtual void OnReturnToPool() => stage = null!;

    protected virtual void GetStartingCurrency()
    {
        // Scaled like the first generator's price, so that a harder round can still be started.
        var amount = stage.stageData.startCurrencyAmount;
        if (stage.generators is [var first, ..])
            amount = difficultyManager.Get(first.generatorData.requirementIncrements.currencyForPurchase, amount, 0);

        if (stage.stageData.startCurrencyId is { Length: > 0 } currencyId)
            currencyManager.SetCurrencyAmount(currencyId, amount);
    }
}
