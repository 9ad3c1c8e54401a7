/*
 * Signals trouble with a reward, which is attached only by the constructor that takes one and is
 * otherwise null.
 */
namespace Tickwork;

/// <summary>Something is wrong with a reward.</summary>
public class RewardException(string message, Exception? innerException = null) : Exception(message, innerException)
{
    public RewardException(IReward reward, string message) : this(message) => this.reward = reward;

    public IReward? reward { get; }
}
