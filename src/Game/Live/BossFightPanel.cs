using Game.Bundles;
using Game.Framework;
using Game.Idle;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// Stand-in: the gloaming hour. There is no fight; it ends at once, with the score that pays the middle reward.
/// </summary>
public sealed class BossFightPanel : UnfinishedPanel
{
    /// <summary>Begins to fetch what the fight needs, which is nothing yet.</summary>
    public static AssetBundleLoadAssetOperation? Preload(AssetBundleReference? config) => null;

    public static void OpenWith(AssetBundleReference? config, Action<int> onGameOver, Action? onGameStart = null)
    {
        onGameStart?.Invoke();
        var tiers = ServiceManager.Resolve<TickworkService>().ServerContent.ascensionRewards;
        onGameOver(tiers.ElementAtOrDefault(tiers.Length / 2)?.score ?? 0);
    }
}
