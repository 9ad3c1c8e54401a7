using Game.Online.GameServer;
using Game.Rewards.Core.Loot;

namespace Game.Rewards;

/// <summary>
/// The presentation of one claim: made and locked before the request, and ended by exactly one of <see cref="Show"/>,
/// <see cref="Cancel"/> and the two error handlers.
/// </summary>
public interface IRewardFlow
{
    void Lock();

    /// <summary>Locks without a sign of waiting, while the caller still plays an animation.</summary>
    void LockQuiet();

    void Unlock();

    /// <summary>Begins before the rewards are known, where there is something to begin with.</summary>
    void ShowEarlyIfPossible();

    void Show(GrantableReward[]? actualRewards, Action? next);

    void Cancel();

    void HandleError(Response response);

    void HandleErrorThenRestart(Response response);
}
