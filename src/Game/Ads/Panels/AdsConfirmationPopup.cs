using Game.Idle;
using Game.Ui;

namespace Game.Ads;

/// <summary>Stand-in: the question before a film is shown.</summary>
public sealed class AdsConfirmationPopup : UnfinishedPanel
{
    public static void OpenWith(DirectRewardAd ad, Action onConfirm) =>
        UIMgr.Current.GotoPanel<AdsConfirmationPopup>();
}
