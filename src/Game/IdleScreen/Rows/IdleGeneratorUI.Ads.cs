using Game.Ads;
using Game.Idle;
using Game.Rewards;

namespace Game.IdleScreen;

// The ads that the idle panel places on a row.
public sealed partial class IdleGeneratorUI
{
    /// <summary>The button on the agent who walks through the row's room. The row itself leaves it alone.</summary>
    [Authored] public FloatingAdButton? floatingAdButton;

    [Authored] public SceneObject? directRewardAd;
    [Authored] public Button? directRewardAdButton;
    [Authored] public RewardItem? directRewardAdReward;

    private DirectRewardAd? _parkedAd;
    private Action? _onCollectDirectRewardAd;

    /// <summary>Offers the ad. On a generator that is not bought yet, it waits unseen until it is.</summary>
    public void ShowDirectRewardAd(DirectRewardAd ad, Action onCollect)
    {
        (_parkedAd, _onCollectDirectRewardAd) = (ad, onCollect);
        if (ad.rewards is [var first, ..])
            directRewardAdReward?.Set(first);
        UpdateDirectRewardAdSlot();
    }

    public void ClearDirectRewardAd()
    {
        (_parkedAd, _onCollectDirectRewardAd) = (null, null);
        UpdateDirectRewardAdSlot();
    }

    private void UpdateDirectRewardAdSlot() => directRewardAd?.ActiveSelf = _parkedAd is not null && IsPurchased;

    private void OnCollectDirectRewardAd()
    {
        if (_parkedAd is null)
            return;

        AdsConfirmationPopup.OpenWith(_parkedAd, () =>
        {
            _onCollectDirectRewardAd?.Invoke();
            ClearDirectRewardAd();
        });
    }
}
