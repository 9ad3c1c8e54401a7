namespace Tickwork;

/// <summary>
/// A running total that carries what each addition lost to rounding into the next (Kahan summation). Client and server
/// reach the same bits when they start from the same value and add the same amounts in the same order.
/// </summary>
public readonly record struct CompensatedSum(double Value, double Compensation = 0)
{
    public CompensatedSum Plus(double amount)
    {
        var corrected = amount - Compensation;
        var total = Value + corrected;
        return new(total, total - Value - corrected);
    }
}
