/*
 * Gathers the numbers that describe one generator in a test, with defaults so that a test sets
 * just those it is about; bonuses and needs left out are empty arrays, not null.
 */
namespace Tickwork.Tests;

/// <summary>A generator's records in short. Everything is paid in gold.</summary>
public sealed record Machine(string Id)
{
    public double Price { get; init; } = 10;
    public double AutomationPrice { get; init; } = 100;
    public double Payout { get; init; } = 5;
    public double UnitCost { get; init; } = 10;
    public double Ramping { get; init; } = 1.15;
    public double Cycle { get; init; } = 2;
    public int[] Milestones { get; init; } = [10, 25, 50];
    public IModifierData[] Bonuses { get; init; } = [];
    public UpgradeableCurrencyRequirement[] Needs { get; init; } = [];
}
