namespace Tickwork;

/// <summary>A goal that is handed all currencies before it is activated.</summary>
public interface ICurrencyGoal : IGoal
{
    void SetCurrencies(ICurrency[] currencies);
}
