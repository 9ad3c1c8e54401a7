/*
 * Compares a player's amount with one price, rejecting a price of zero or less when it is used,
 * not when it is built.
 */
namespace Tickwork;

/// <summary>One currency's share of the price of a level.</summary>
public class UpgradeRequirement(string requirementId, double requiredAmount)
{
    public string requirementId { get; } = requirementId;
    public double requiredAmount { get; } = requiredAmount;

    private double ValidAmount => requiredAmount <= 0
        ? throw new InvalidUpgradeRequirementException("Required Amount must be greater than 0")
        : requiredAmount;

    public bool CanUpgrade(double playerCurrencyAmount) => playerCurrencyAmount >= ValidAmount;

    /// <summary>
    /// Having 25 of 100 gives 0.25, and 150 of 100 is capped at 1.
    /// </summary>
    public float GetUpgradeProgression(double playerCurrencyAmount) =>
        (float)Math.Clamp(playerCurrencyAmount / ValidAmount, 0, 1);
}
