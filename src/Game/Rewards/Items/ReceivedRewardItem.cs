using Engine.Drawing;
using Game.Live;
using Game.Rewards.Core.Loot;
using Game.Ui;

namespace Game.Rewards;

/// <summary>A reward that has just been given. For shards it also shows how far they go towards the next level.</summary>
public sealed class ReceivedRewardItem : RewardItem
{
    [Authored(Required = true)] public CanvasGroup quantityGroup = null!;
    [Authored(Required = true)] public RewardShardDisplay shardDisplay = null!;
    [Authored] public EventSpecificIndicator? eventPip;

    public override void Set(Reward reward)
    {
        var sharded = reward.Resource as IShardedRewardArchetype;
        var quantity = FormatQuantity(reward);

        // A card is used for one reward after another, and must not pass off the last one's face as this one's.
        if (reward.Resource is null)
            Set(image: null, text: null);
        Show(reward.Resource, reward.quantity, sharded is null ? quantity : "");
        quantityGroup.Alpha = sharded is null ? 1 : 0;

        shardDisplay.Show(sharded is not null);
        shardDisplay.quantityText.Value = sharded is null ? "" : quantity;
        if (sharded is not null)
            shardDisplay.Set(sharded);

        eventPip?.ShowEventOf(reward.Resource);
    }

    public override void SetLabel(string? text, bool singular)
    {
        base.SetLabel(text, singular);
        FormatLabel();
    }

    [Authored]
    public sealed class RewardShardDisplay
    {
        public CanvasGroup canvasGroup = null!;
        public Text fillText = null!;
        public UIMaterialFill fillBar = null!;
        public Text quantityText = null!;
        public QZSequencer upgradableNotification = null!;

        /// <summary>Covers the bar when the only shard went into the first level: "0/10" reads as nothing gained.</summary>
        public SceneObject? newcomerNotice;

        public void Show(bool show) => canvasGroup.Alpha = show ? 1 : 0;

        public void Set(IShardedRewardArchetype archetype)
        {
            var state = archetype.GetShardState();
            fillBar.SetFill(state.Progress);
            fillText.Value = state.ProgressText;
            newcomerNotice?.ActiveSelf = state is { shards: 0, level: 1 };

            var hasMoreThanEnough = state.Progress > 1;
            upgradableNotification.Owner.ActiveSelf = hasMoreThanEnough;
            if (hasMoreThanEnough)
                upgradableNotification.PlaySequence();
        }
    }
}
