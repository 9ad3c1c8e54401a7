namespace Tickwork;

/// <summary>The only store of a currency's amount.</summary>
public interface ICurrencySavedData : ISavedData
{
    double amount { get; }

    void SetAmount(double amount);
}
