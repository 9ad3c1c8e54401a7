using System.Collections;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Rewards.Core.Loot;

namespace Game.Live;

/// <summary>
/// Waits for the grant of a platform claim, but not for ever: the interface is locked meanwhile, and the realtime channel may be
/// down. A grant that comes too late still reaches the player's possessions; it is only not shown.
/// </summary>
public sealed class TimedClaimManager(string context) : GrantableClaimManager(context)
{
    public const float PatienceSeconds = 20;

    /// <summary>The error of a claim that has succeeded, but whose grant has not come in time.</summary>
    public const string LateError = "GrantIsLate";

    /// <summary>The platform announces every claim of events and announcements under this id.</summary>
    private const long ContextId = 1;

    private const int RequestTimeout = 408;

    /// <summary>How many claims have been given up whose grants are still to come. The channel keeps the order.</summary>
    private int _overdueGrants;

    /// <summary>
    /// Call it before sending the claim, so that the late grant of an earlier one is not taken for its answer.
    /// </summary>
    public void BeginClaim() => Forget(ContextId);

    public Promise<GrantableReward[]> WaitForGrant()
    {
        var grant = new Promise<GrantableReward[]>();
        var timeLimit = ServiceManager.Resolve<CoroutineService>().StartRoutine(GiveUpLater(grant));
        OnTransactionComplete(ContextId, grant.CompleteSuccess);
        return grant.Then(_ => timeLimit.Stop());
    }

    public override void TryHandleDispatch(ContextRewards grant)
    {
        if (_overdueGrants > 0 && grant.context == context && grant.context_id == ContextId)
            _overdueGrants--;
        else
            base.TryHandleDispatch(grant);
    }

    private IEnumerator GiveUpLater(Promise<GrantableReward[]> grant)
    {
        yield return Wait.RealSeconds(PatienceSeconds);
        Forget(ContextId);
        _overdueGrants++;
        grant.CompleteError(new ErrorCode(new PlatformError(RequestTimeout, "rewards", LateError)));
    }
}
