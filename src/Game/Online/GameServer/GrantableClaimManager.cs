using Game.Online.Resources;
using Game.Rewards.Core.Loot;

namespace Game.Online.GameServer;

/// <summary>
/// Pairs the transactions of one feature with the grants that the server announces for them. The two travel on different
/// channels, so either may come first.
/// </summary>
public class GrantableClaimManager : IDisposable
{
    private readonly Dictionary<long, ContextRewards> _earlyGrants = [];
    private readonly Dictionary<long, Action<GrantableReward[]>> _waitingTransactions = [];

    public GrantableClaimManager(string context)
    {
        this.context = context;
        ServiceManager.Resolve<GrantableClaimDispatcher>().OnReward += TryHandleDispatch;
    }

    public string context { get; }

    /// <summary>Calls back with the transaction's rewards, once they have been granted and can be shown.</summary>
    public void OnTransactionComplete(long contextId, Action<GrantableReward[]> callback)
    {
        if (_earlyGrants.Remove(contextId, out var grant))
            CallCallback(callback, grant.contents);
        else
            _waitingTransactions[contextId] = callback;
    }

    /// <summary>Stops waiting for a transaction, and drops a grant that has come for it unasked.</summary>
    public void Forget(long contextId)
    {
        _earlyGrants.Remove(contextId);
        _waitingTransactions.Remove(contextId);
    }

    /// <summary>Handles a grant that came in the reply to the transaction itself.</summary>
    public void TryHandle(APIPayload? payload, Action<GrantableReward[]>? callback)
    {
        var grant = ContextRewards.In(payload);
        if (grant.context == context && callback is not null)
            CallCallback(callback, grant.contents);
    }

    public virtual void Dispose() => ServiceManager.Find<GrantableClaimDispatcher>()?.OnReward -= TryHandleDispatch;

    public virtual void TryHandleDispatch(ContextRewards grant)
    {
        if (grant.context != context || grant.context_id == 0)
            return;

        if (_waitingTransactions.Remove(grant.context_id, out var callback))
            CallCallback(callback, grant.contents);
        else
            _earlyGrants[grant.context_id] = grant;
    }

    /// <summary>Waits for the definitions that the rewards began to fetch as they loaded.</summary>
    protected static void CallCallback(Action<GrantableReward[]> callback, GrantableReward[] rewards) =>
        ResourceCache.Current.WaitForComplete(() => callback(rewards));
}
