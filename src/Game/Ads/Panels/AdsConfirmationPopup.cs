/*
 * Offers the first reward of a DirectRewardAd and runs a callback if the player agrees to the ad.
 * OpenWith has the panel manager open the popup with Set as its setup step. Set stores the
 * callback and fills in the reward and the texts, and the buttons wired in OnCreated end the
 * popup.
 */
using Game.Idle;
using Game.Rewards;
using Game.Ui;

namespace Game.Ads;

/// <summary>Asks whether the player wants to watch an ad for the reward that hangs on a row.</summary>
public sealed class AdsConfirmationPopup : AdPopupBase
{
    [Authored(Required = true)] public Text title = null!;
    [Authored(Required = true)] public Text message = null!;
    [Authored(Required = true)] public RewardItem rewardItem = null!;
    [Authored(Required = true)] public Button cancelButton = null!;

    private Action? _onConfirm;

    protected override Selectable FirstFocus => confirmButton;

    public static void OpenWith(DirectRewardAd directRewardAd, Action onConfirm) =>
        UIMgr.Current.GotoPanel<AdsConfirmationPopup>(popup => popup.Set(directRewardAd, onConfirm));

    public void Set(DirectRewardAd directRewardAd, Action? onConfirm)
    {
        _onConfirm = onConfirm;
        // Only the first reward is shown, so the ad must carry at least one.
        var reward = directRewardAd.rewards[0];
        rewardItem.Set(reward);
        title.Value = LanguageManager.Get("VideoAdCurrencyTitle", reward.Resource?.Name);
        message.Value = LanguageManager.Get("VideoAdCurrencyBody", reward.quantity, reward.Resource?.NameFor(reward.quantity));
    }

    public override void OnStandaloneRun() => Set(new DirectRewardAd { rewards = [SampleAdRewards.Brass(60)] }, null);

    protected override void OnCreated()
    {
        base.OnCreated();
        // The field is read at the click, so this one handler serves whichever callback the latest
        // Set stored.
        confirmButton.Clicked.Add(() => CloseWith(Once.Take(ref _onConfirm)));
        cancelButton.Clicked.Add(Close);
    }
}
