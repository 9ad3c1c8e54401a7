namespace Tickwork;

/// <summary>An item that a reward gave.</summary>
public readonly record struct RewardResult(string itemId, double amount) : IRewardResult
{
    public static RewardResult none { get; } = new("", 0);
}
