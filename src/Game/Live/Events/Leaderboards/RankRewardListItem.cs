/*
 * Shows one range of ranks in a list and keeps its reward, so that the button, wired once on
 * creation, opens the details of whatever the row holds at the time of the click.
 */
using Engine.Drawing;
using Game.Online.Platform.Events;
using Game.Rewards;
using Game.Ui;

namespace Game.Live;

/// <summary>The prizes of a range of ranks, with a button that shows them in detail.</summary>
public sealed class RankRewardListItem : Component, IViewFor<EventReward>
{
    /// <summary>A range that ends here or beyond is meant for everybody else.</summary>
    private const double OpenEnd = 1_000_000;

    [Authored(Required = true)] public AbstractVirtualList rewardList = null!;
    [Authored(Required = true)] public Text rankText = null!;
    [Authored(Required = true)] public Graphic firstPlaceIcon = null!;
    [Authored(Required = true)] public Button rankDetailButton = null!;

    private EventReward? _rankRewards;

    /// <summary>
    /// The bounds are compared as whole numbers. Ranks 1 to 1 give the single text, 4 to 10 the
    /// range, and 101 to 1000000 the open-ended text, which names just the lower bound.
    /// </summary>
    public static string TextForRank(EventReward reward) =>
        (long)reward.min == (long)reward.max ? LanguageManager.Get("EventRankSingle", reward.min)
        : reward.max >= OpenEnd ? LanguageManager.Get("EventRankAndBelow", reward.min)
        : LanguageManager.Get("EventRankRange", reward.min, reward.max);

    public void Set(EventReward? reward)
    {
        if (reward is null)
            return;

        _rankRewards = reward;
        // Only the start counts, so a range of 1 to 3 gets the icon as well.
        firstPlaceIcon.Alpha = (long)reward.min == 1 ? 1 : 0;
        rankText.Value = TextForRank(reward);
        rewardList.SetSource(new SimpleSource<EventObtain, RewardItem>(reward.obtain));
    }

    protected override void OnCreated() => rankDetailButton.Clicked.Add(() =>
    {
        if (_rankRewards is not null)
            RankRewardDetailPanel.OpenWith(_rankRewards);
    });
}
