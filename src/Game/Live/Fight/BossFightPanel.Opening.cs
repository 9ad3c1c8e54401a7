using System.Collections;
using Game.Audio;
using Game.Bundles;
using Game.Idle;
using Game.Ui;

namespace Game.Live;

// The way into a fight: its loads run during the scene of the story that precedes it.
public sealed partial class BossFightPanel
{
    public const string SceneBundle = "bossfightscene";
    public const string SceneName = "BossFight";

    /// <summary>
    /// Plays the stage's pre-ascension plot point and then the fight. If the fight cannot be loaded, the player is told and
    /// neither callback runs.
    /// </summary>
    /// <param name="bundleRef">Names a <see cref="ShootoutConfig"/>.</param>
    /// <param name="onGameOver">Gets the final score, after the panel has closed.</param>
    public static void OpenWith(AssetBundleReference? bundleRef, Action<int> onGameOver, Action? onGameStart = null)
    {
        var routines = ServiceManager.Resolve<CoroutineService>();
        routines.StartRoutine(Load());

        IEnumerator Load()
        {
            // The curtain would close over a scene that still plays, and lock it for ever.
            yield return Wait.Until(() => !PlotPointService.Current.IsPlaying);
            yield return Interlude.CloseCurtain();
            var config = bundleRef?.Load();
            var interlude = new Interlude(Interlude.LoadScene(SceneBundle, SceneName), config);
            var panel = UIMgr.Current.LoadPanel<BossFightPanel>();
            PlotPointService.Current.PlayStagePreAscensionPlotPoint(
                TickworkService.Current.CurrentStage!,
                () => routines.StartNew("boss_fight_preload", WaitThenOpen(interlude, config, panel)));
        }

        IEnumerator WaitThenOpen(Interlude interlude, AssetBundleLoadAssetOperation? config, IPanelFuture panel)
        {
            yield return interlude.WaitForLoads(panel);
            if (config?.GetAsset<ShootoutConfig>() is { } shootout
                && ServiceManager.Find<BossFight>() is { } game
                && UIMgr.Current.FindPanelIfExists<BossFightPanel>() is { } loaded)
            {
                loaded.CompleteOpening(interlude, game, shootout, onGameOver);
                onGameStart?.Invoke();
                yield break;
            }

            interlude.Abandon($"The boss fight \"{bundleRef}\" could not be loaded.");
            ServiceManager.Find<ErrorLogger>()?.OnError(
                LanguageManager.Get("Error"), LanguageManager.Get("ErrorText"), onConfirm: null, onCancel: null);
        }
    }

    private void CompleteOpening(Interlude interlude, BossFight game, ShootoutConfig config, Action<int> onGameOver)
    {
        // Effects that are spawned during the fight end with its scene.
        ServiceManager.Resolve<HidePoolService>().GetHidePool(FXParticleConfig.HidePoolName, SceneName, forceRecreate: true);
        _interlude = interlude;
        interlude.Enter();
        Play(game, config, TickworkService.Current.ServerContent.ascensionRewards, onGameOver);
    }
}
