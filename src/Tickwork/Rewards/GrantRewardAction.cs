namespace Tickwork;

/// <summary>
/// An action that earns rewards. It only says which: turning them into currency is up to the host, by overriding
/// <see cref="GrantRewards(string?[], int)"/> or on a server.
/// </summary>
public abstract class GrantRewardAction(IRewardManager rewardManager, ICurrencyManager currencyManager) : IAction
{
    public abstract Type[] dispatchAs { get; }

    /// <summary>What was granted, if the host grants here.</summary>
    public virtual CurrencyAmount[]? rewards { get; protected set; }

    public virtual int randomSeed { get; protected set; }

    /// <summary>Where the seeds of rewards come from.</summary>
    public Random Random { get; init; } = Random.Shared;

    protected IRewardManager rewardManager { get; } = rewardManager;
    protected ICurrencyManager currencyManager { get; } = currencyManager;

    public abstract void Do();

    public virtual void OnReturnToPool() => (rewards, randomSeed) = (null, 0);

    /// <summary>An id is null where a goal or a milestone has no reward.</summary>
    protected virtual void GrantRewards(string?[] rewardIds, int randomSeed) { }

    protected virtual void GrantRewards(string? rewardId, int randomSeed) => GrantRewards([rewardId], randomSeed);
}
