using System.Collections;
using Game.Analytics;
using Game.Bundles;
using Game.Idle;
using Game.Live;
using Game.Rewards;
using Game.Shell;
using Game.Ui;
using Tickwork;

namespace Game.IdleScreen;

// The ascension: the question, the claim of pending rewards, the boss fight, and the wait for the next stage.
public sealed partial class IdlePanel
{
    private const int LastTutorialStageIndex = 3;
    private const long AllGenerators = 0;
    private const float CurtainSeconds = 0.5f;

    private AssetBundleLoadAssetOperation? _bossFightPreload;

    public void OnAscendClicked()
    {
        // Coins leave the pointer free, and the ascension itself may be what follows them.
        if (!clientContent.CanAscend() || uiMgr.HighestPanelOfType<RewardPanel>() is not null)
            return;

        var hasGuild = uiMgr.FindPanelIfExists<MainHUDPanel>() is { collectionToggle.Owner.ActiveSelf: true };
        AscensionPopupPanel.OpenWith(offersAgents: hasGuild, onDismissed: isConfirmed =>
        {
            if (isConfirmed)
                ClaimRewardsThenAscend();
            else
                UnloadBossFightPreload();
        });
        _bossFightPreload ??= serverContent.StageArchetype?.shootoutConfig?.Load();
    }

    /// <summary>Keeps the screen black and locked for as long as the rooms of the new stage are still loading.</summary>
    public void WaitForAscensionLoad()
    {
        if (IsLoadingGenerators)
            StartRoutine(WaitForAscensionLoadRoutine());
    }

    private IEnumerator WaitForAscensionLoadRoutine()
    {
        var fader = ServiceManager.Resolve<SceneFader>();
        fader.FadeOutInstant(Color.Black);
        using (uiMgr.MakeLockScope(this))
            yield return Wait.Until(() => !IsLoadingGenerators);
        fader.FadeIn(CurtainSeconds, Color.Black);
    }

    private void OnAscension(AscendAction _) => UnloadEverything();

    private void UpdateAscensionUI() => uiMgr.EnsurePanel<MainHUDPanel>(hud =>
    {
        var canAscend = clientContent.CanAscend();
        hud.operationInfo.UpdateGoalsCompleted(clientContent.currentStage?.stageSavedData.GetNumberOfCompletedGoals() ?? 0);
        hud.ascensionButton.Owner.ActiveSelf = canAscend;
        hud.ascensionParticleSystem.Play(withChildren: canAscend);
        hud.Open();
    });

    private void ClaimRewardsThenAscend()
    {
        if (serverContent.PendingUnitTargetRewards > 0)
            ZinnowRewardMoment.Show(serverContent, AllGenerators, DoAscension, false);
        else
            DoAscension();
    }

    private void DoAscension()
    {
        if (serverContent.currentStageIndex == LastTutorialStageIndex)
        {
            FirebaseAnalyticsManager.TutorialComplete();
            SingularAttributionService.TrackTutorialComplete();
        }

        FirebaseAnalyticsManager.LevelComplete(serverContent.GetStageLevel());

        // Made early only to have its panel loaded during the fight: the ascension brings a flow of its own.
        IRewardFlow? flow = null;
        BossFightPanel.OpenWith(
            serverContent.StageArchetype?.shootoutConfig,
            onGameOver: score =>
            {
                clientContent.Ascend(score);
                UnloadBossFightPreload();
                flow?.Cancel();
            },
            onGameStart: () => flow = RewardFlow.CreateForShootOut());
    }

    private void UnloadBossFightPreload()
    {
        _bossFightPreload?.Unload();
        _bossFightPreload = null;
    }
}
