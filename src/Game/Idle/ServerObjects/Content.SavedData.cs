using Tickwork;

namespace Game.Idle;

// What the simulation sees. Stages are begun, ended and stored by the server, so those steps do nothing here.
public sealed partial class Content : IContentSavedData, IStageSavedData, ICumulativeCurrencySavedData
{
    private const double Unset = -1;

    /// <summary>Raised with the old amount and the new one.</summary>
    public event Action<double, double>? OnCurrencyAmountChanged;

    /// <summary>The idle currency by the client's own count: what the player sees and can spend.</summary>
    public double amount { get; private set; } = Unset;

    public double cumulativeAmount { get; private set; } = Unset;

    public bool hasStarted => true;

    public IGoalSequenceSavedData[] goalSequenceSavedData => _goals;

    int[] IContentSavedData.playthroughAmounts => [];

    GameStateChange ISavedData.statesToDeleteSavedDataOn => GameStateChange.None;

    public int GetNumberOfCompletedGoals()
    {
        var completed = 0;
        foreach (var goal in _goals)
            completed += goal.goalIndex;
        return completed;
    }

    public void SetAmount(double amount)
    {
        var old = this.amount;
        this.amount = amount;
        OnCurrencyAmountChanged?.Invoke(old, amount);
    }

    public void SetCumulativeAmount(double amount) => cumulativeAmount = amount;

    public void ForceCurrencyToServerValue(ICurrencyManager currencyManager)
    {
        currencyManager.SetCurrencyAmount(CurrencyId, _serverAmount);
        cumulativeAmount = _serverEarned;
    }

    void IContentSavedData.BeginContent() { }
    void IContentSavedData.IncrementPlaythrough(IContentData contentData) { }
    void IStageSavedData.BeginStage() { }
    void IStageSavedData.Ascend() { }
    void ISavedData.Load() { }
    void ISavedData.Save() { }
    void ISavedData.Delete() { }
    void ISavedData.Reset() { }
}
