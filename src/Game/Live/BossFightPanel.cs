using System.Collections;
using Game.Bundles;
using Game.Idle;
using Game.IdleScreen;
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
        // The fight would hide how one building is taken down and the next put up. Until it is there, the curtain does.
        var fader = ServiceManager.Resolve<SceneFader>();
        fader.FadeOutInstant(Color.Black);

        onGameStart?.Invoke();
        var tiers = TickworkService.Current.ServerContent.ascensionRewards;
        onGameOver(tiers.ElementAtOrDefault(tiers.Length / 2)?.score ?? 0);
        fader.StartRoutine(OpenOnTheOutcome(fader));
    }

    private static IEnumerator OpenOnTheOutcome(SceneFader fader)
    {
        var uiMgr = UIMgr.Current;
        yield return Wait.Until(() => !uiMgr.IsUILocked);
        fader.FadeIn(BehindCurtain.FadeSeconds, Color.Black);
    }
}
