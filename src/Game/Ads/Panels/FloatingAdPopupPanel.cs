using Game.Idle;
using Game.IdleScreen;
using Game.Ui;

namespace Game.Ads;

/// <summary>Stand-in: the offer of a passing visitor.</summary>
public sealed class FloatingAdPopupPanel : UnfinishedPanel
{
    public static void OpenWith(FloatingAd floatingAd, IdleGeneratorUI row) { }

    public static void CollectReward(
        FloatingAd floatingAd, bool watchedAd, IdleGeneratorUI row, AdResult result, Action? next)
    { }
}
