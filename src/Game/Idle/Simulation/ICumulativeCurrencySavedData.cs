using Tickwork;

namespace Game.Idle;

/// <summary>The record of a currency that also knows how much of it was ever gained.</summary>
public interface ICumulativeCurrencySavedData : ICurrencySavedData
{
    double cumulativeAmount { get; }

    void SetCumulativeAmount(double amount);
}
