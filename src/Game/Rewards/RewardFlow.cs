using Game.Framework;
using Game.Idle;
using Game.Online.GameServer;
using Game.Rewards.Core.Loot;

namespace Game.Rewards;

/// <summary>Stand-in: makes the flows that present rewards. They lock nothing, show nothing and go on at once; errors are real.</summary>
public static class RewardFlow
{
    public static IRewardFlow Create(Reward[] expectedRewards) => new BasicRewardFlow();

    public static IRewardFlow CreateForShootOut() => new BasicRewardFlow();

    private sealed class BasicRewardFlow : IRewardFlow
    {
        public void Lock() { }

        public void LockQuiet() { }

        public void Unlock() { }

        public void ShowEarlyIfPossible() { }

        public void Show(GrantableReward[] actualRewards, Action? next) => next?.Invoke();

        public void Cancel() { }

        public void HandleError(Response response) => ErrorLogger.HandleErrorUnlockUI(response);

        public void HandleErrorThenRestart(Response response) => IdleControllerQueue.HandleErrorAndRestart(response, unlockUI: true);
    }
}
