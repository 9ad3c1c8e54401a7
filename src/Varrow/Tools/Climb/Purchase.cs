namespace Varrow.Tools.Climb;

/// <summary>A plan for a machine: up to so many units, or, without units, its automation.</summary>
internal sealed record Purchase(Machine Machine, int? Units)
{
    public double Price { get; init; } = Units is { } units
        ? Machine.PriceOfReaching(units)
        : Machine.PriceOfReaching(Math.Max(1, Machine.Units)) + Machine.Generator.costToAutomate;

    /// <summary>A machine that is not there yet is set up first, whatever is planned for it.</summary>
    public double PriceOfFirstStep =>
        Units is null && Machine.Units > 0 ? Machine.Generator.costToAutomate : Machine.PriceOfReaching(Machine.Units + 1);
}
