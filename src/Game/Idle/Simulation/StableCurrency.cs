using Tickwork;

namespace Game.Idle;

/// <summary>A currency that adds with compensation, so that a small payout on top of a fortune is not rounded away.</summary>
public sealed class StableCurrency(CurrencyParameters parameters) : Tickwork.Currency(parameters)
{
    private readonly ICumulativeCurrencySavedData _saved = (ICumulativeCurrencySavedData)parameters.currencySavedData;
    private double _compensation;
    private double _cumulativeCompensation;

    public override void Add(double amount)
    {
        var old = _saved.amount;
        _saved.SetAmount(Sum(old, amount, ref _compensation));
        if (amount > 0)
            _saved.SetCumulativeAmount(Sum(_saved.cumulativeAmount, amount, ref _cumulativeCompensation));
        SendCurrencyChangedEvent(old, _saved.amount, amount);
    }

    public override void Remove(double amount) => Add(-amount);

    public override void Set(double amount)
    {
        _compensation = _cumulativeCompensation = 0;
        base.Set(amount);
    }

    private static double Sum(double total, double amount, ref double compensation)
    {
        (total, compensation) = new CompensatedSum(total, compensation).Plus(amount);
        return total;
    }
}
