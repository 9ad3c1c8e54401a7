namespace Tickwork;

/// <summary>The record of a goal that names its currency.</summary>
public abstract class SingleCurrencyGoalData : GoalDataBase
{
    protected SingleCurrencyGoalData() { }

    protected SingleCurrencyGoalData(string id, string? rewardId, string currencyId, double amount, string messageIfInvalid)
        : base(id, rewardId, amount, messageIfInvalid) => this.currencyId = currencyId;

    public virtual string currencyId { get; } = "";
}
