using Game.Framework;
using Game.Idle;
using Game.Ui;

namespace Game.Services;

/// <summary>Stand-in: the offer of a boost for watching a film.</summary>
public sealed class AdModifierPopup : UnfinishedPanel
{
    public static void OpenWith(BoostAd boostAd, string origin) => ServiceManager.Resolve<UIMgr>().GotoPanel<AdModifierPopup>();
}
