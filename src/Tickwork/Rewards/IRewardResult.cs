namespace Tickwork;

/// <summary>An item that a reward gave.</summary>
public interface IRewardResult
{
    string itemId { get; }
    double amount { get; }
}
