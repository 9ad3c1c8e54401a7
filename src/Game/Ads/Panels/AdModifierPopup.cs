using Game.Idle;
using Game.Ui;

namespace Game.Ads;

/// <summary>Stand-in: the offer of a boost for watching a film.</summary>
public sealed class AdModifierPopup : UnfinishedPanel
{
    public static void OpenWith(BoostAd boostAd, string origin) => UIMgr.Current.GotoPanel<AdModifierPopup>();
}
