/*
 * Hands out reward flows that do no more than hold a UI lock and route errors. Each flow passes
 * itself as the key of its lock, so Lock and Unlock must be called on the same flow. Showing,
 * cancelling and failing each give up the lock first and only then pass control on.
 */
using Game.Framework;
using Game.Idle;
using Game.Online.GameServer;
using Game.Rewards.Core.Loot;
using Game.Ui;

namespace Game.Rewards;

/// <summary>
/// Stand-in: makes the flows that present rewards. They lock and report errors, but show nothing and go on at once.
/// </summary>
public static class RewardFlow
{
    public static IRewardFlow Create(Reward[] expectedRewards) => new BasicRewardFlow();

    public static IRewardFlow CreateForShootOut() => new BasicRewardFlow();

    private sealed class BasicRewardFlow : IRewardFlow
    {
        private readonly UIMgr _ui = ServiceManager.Resolve<UIMgr>();

        public void Lock() => _ui.AddLock(this);

        public void LockQuiet() => _ui.AddLock(this, quiet: true);

        public void Unlock() => _ui.RemoveLock(this);

        public void ShowEarlyIfPossible() { }

        public void Show(GrantableReward[] actualRewards, Action? next)
        {
            // The lock goes before the continuation runs, so next starts without this flow's lock
            // in its way.
            Unlock();
            next?.Invoke();
        }

        public void Cancel() => Unlock();

        public void HandleError(Response response)
        {
            Cancel();
            ErrorLogger.HandleError(response);
        }

        public void HandleErrorThenRestart(Response response)
        {
            Cancel();
            IdleControllerQueue.HandleErrorAndRestart(response, unlockUI: true);
        }
    }
}
