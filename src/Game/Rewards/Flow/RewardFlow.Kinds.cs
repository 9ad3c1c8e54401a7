using Game.Bundles;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Rewards.Core.Loot;
using Game.Ui;

namespace Game.Rewards;

// The three flows. Each is the id of its own lock.
public static partial class RewardFlow
{
    private abstract class RewardFlowBase : IRewardFlow
    {
        // Kept, because a request is also cancelled by a restart, when the services are going.
        private readonly UIMgr _panels = Panels;

        public void Lock() => _panels.AddLock(this);

        public void LockQuiet() => _panels.AddLock(this, quiet: true);

        public void Unlock() => _panels.RemoveLock(this);

        public virtual void ShowEarlyIfPossible() { }

        public abstract void Show(GrantableReward[]? actualRewards, Action? next);

        public virtual void Cancel() => Unlock();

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

    private sealed class BasicRewardFlow : RewardFlowBase
    {
        public override void Show(GrantableReward[]? actualRewards, Action? next)
        {
            Unlock();
            ShowBasic(actualRewards, next);
        }
    }

    /// <summary>A flow whose panel has an opening to play, and so can begin with only the promise of rewards.</summary>
    private abstract class MomentRewardFlow : RewardFlowBase
    {
        private readonly Promise<IList<Reward>> _rewards = new();
        private Action? _next;
        private bool _isShown;

        public override void ShowEarlyIfPossible()
        {
            if (!_isShown && _rewards.Failure is null)
            {
                _isShown = true;
                OpenPanel(_rewards, Continue);
            }

            // From here on the panel locks, if it has to wait.
            Unlock();
        }

        public override void Show(GrantableReward[]? actualRewards, Action? next)
        {
            _next = next;
            _rewards.CompleteSuccess(RewardCollator.Collate(actualRewards).rewards);
            ShowEarlyIfPossible();
        }

        public override void Cancel()
        {
            Unlock();
            _rewards.CompleteError(new ErrorCode(0));
            ReleasePreload();
        }

        protected abstract void OpenPanel(Promise<IList<Reward>> rewards, Action next);

        protected abstract void ReleasePreload();

        private void Continue()
        {
            ReleasePreload();
            _next?.Invoke();
        }
    }

    private sealed class LootBoxRewardFlow : MomentRewardFlow
    {
        private AssetBundleLoadAssetOperation? _reveal;

        public LootBoxRewardFlow(IRewardRevealVisuals lootBox)
        {
            _reveal = lootBox.RevealAssetRef?.Load();
            Panels.LoadPanel<RewardMomentPanel>();
        }

        protected override void OpenPanel(Promise<IList<Reward>> rewards, Action next) =>
            RewardMomentPanel.OpenWith(Once.Take(ref _reveal), rewards, next);

        protected override void ReleasePreload() => Once.Take(ref _reveal)?.Unload();
    }

    private sealed class ShootOutRewardFlow : MomentRewardFlow
    {
        private AssetBundleLoadOperation? _character;

        public ShootOutRewardFlow()
        {
            Panels.LoadPanel<ShootOutRewardMomentPanel>();
            _character = ServiceManager.Resolve<AssetBundleManager>().LoadAssetBundle(ShootOutRewardMomentPanel.SpineBundle);
        }

        protected override void OpenPanel(Promise<IList<Reward>> rewards, Action next) =>
            ShootOutRewardMomentPanel.OpenWith(rewards.Map(Merge), next);

        protected override void ReleasePreload() => Once.Take(ref _character)?.Unload();

        /// <summary>Adds up what is of one kind, also out of parcels, because the player taps through each.</summary>
        private static IList<Reward> Merge(IList<Reward> rewards) => [.. rewards.GroupBy(each => each.resource_id, (_, like) =>
        {
            var first = like.First();
            first.quantity = like.Sum(each => each.quantity);
            return first;
        })];
    }
}
