/*
 * Fills the panel table with one row per panel class, saying which scene and bundle hold it and
 * when it is downloaded and instantiated. Init adds the general panels itself and then calls one
 * helper per feature area. Every row passes through the private Add, which supplies the defaults
 * and forwards to UIPanelMapping.AddPanel. A new panel therefore needs one Add line in the group
 * it belongs to, with arguments only where it departs from the defaults.
 */
using Game.Account;
using Game.Ads;
using Game.Collection;
using Game.IdleScreen;
using Game.Live;
using Game.Rewards;
using Game.Social;
using Game.Store;
using Game.Tutorial;
using Game.Ui;

namespace Game.Shell;

/// <summary>All panels of the game, but for those of <see cref="UIPanelMapping_Outside"/>.</summary>
public static class UIPanelMapping_Game
{
    /// <summary>Adds the rows to the table. Calling it again changes nothing.</summary>
    [UIPanelMappingInit]
    public static void Init()
    {
        // A bare call like this gives scene and bundle "AdModifierPopup", with download and
        // instantiation both on demand.
        Add<AdModifierPopup>();
        Add<AdsConfirmationPopup>();
        // Only the bundle differs here: the scene is still "ConfirmationPopupPanel", but it is
        // looked for in "confirm_panel".
        Add<ConfirmationPopupPanel>(DownloadType.Immediate, bundle: "confirm_panel");
        Add<InputPopupPanel>(DownloadType.Immediate);
        Add<EventPurchaseCancelledPopupPanel>(DownloadType.Immediate);
        // The one row that uses ResourceTemplate; its instantiation stays on demand.
        Add<ErrorPanel>(DownloadType.ResourceTemplate);
        // Download and instantiation are separate choices. This row asks for both at once, while a
        // row with only DownloadType.Immediate is still instantiated on demand.
        Add<LoadingSpinnerPanel>(DownloadType.Immediate, InstantiationType.Immediate, bundle: "loading_spinner_panel");
        Add<LoadingWidget>(DownloadType.Immediate, InstantiationType.Immediate);
        Add<MainHUDPanel>(DownloadType.Immediate);
        Add<LegalPopupPanel>();
        Add<AnnouncementPanel>();
        Add<ReviewPromptPanel>();
        Add<TradePanel>();
        Add<SocialEngagementPopupPanel>();
        Add<SocialShareRewardConfirmPopup>();
        Add<SocialShareRewardPendingPopup>();
        Add<HardCurrencyUpgradePopupPanel>();

        AddAgentPanels();
        AddBossFightPanels();
        AddEventPanels();
        AddGeneratorUpgradePanels();
        AddIdleGamePanels();
        AddRewardPanels();
        AddSettingsPanels();
        AddBulletinPanels();
        AddStorePanels();
        AddTutorialPanels();
        AddCollectorsPanels();
        AddDisplayCasePanels();
    }

    private static void AddAgentPanels()
    {
        Add<AgentBonusesPopupPanel>();
        Add<AgentDetailsPanel>();
        Add<AgentsListPanel>();
        Add<AgentRequirementPopupPanel>();
        Add<CostumeMaterialPopupPanel>();
        Add<CostumePopupPanel>();
    }

    private static void AddBossFightPanels()
    {
        Add<BossFightPanel>();
        Add<ShootOutRewardMomentPanel>();
    }

    private static void AddEventPanels()
    {
        Add<EventPopupPanel>();
        Add<EventEnterPanel>();
        Add<EventLeaderboardPanel>();
        Add<FullEventLeaderboardPanel>();
        // The scene does not carry the class's name. As no bundle is given, the bundle becomes
        // "LeaderboardRewardDetailPanel" too.
        Add<RankRewardDetailPanel>(scene: "LeaderboardRewardDetailPanel");
        Add<EventThresholdPanel>();
        Add<EventTransitionPanel>();
    }

    private static void AddGeneratorUpgradePanels()
    {
        Add<GeneratorUpgradeConfirmationPopup>();
        Add<GeneratorUpgradesPanel>();
        Add<UpgradeGeneratorInfoPopup>();
    }

    private static void AddIdleGamePanels()
    {
        Add<AscensionPopupPanel>();
        // Class and scene differ here as well, so scene and bundle are both "IdlePanelAntFarm",
        // and renaming the class would leave this row's names alone.
        Add<IdlePanel>(DownloadType.Immediate, scene: "IdlePanelAntFarm");
        Add<OperationIntroPanel>();
        Add<OperationRerunPopup>();
        Add<PlotPointPanel>();
        Add<ReentryPopupPanel>();
        Add<FloatingAdPopupPanel>();
        Add<OperationRebootLegacyPanel>();
        Add<TapJoyRewardPanel>();
        Add<SocialRewardPanel>();
        Add<GenericRewardPanel>();
    }

    private static void AddRewardPanels()
    {
        Add<RewardMomentPanel>();
        Add<RewardPopupPanel>(scene: "RewardPopup");
        Add<RewardUnlockPanel>();
    }

    private static void AddSettingsPanels()
    {
        Add<AccountSettingsPanel>();
        Add<GameSettingsPanel>();
        Add<GameSettingsMenu>();
        Add<CreditPanel>();
    }

    private static void AddBulletinPanels() => Add<BulletinPanel>();

    private static void AddStorePanels()
    {
        Add<OfferPanel>();
        Add<DropRatePopupPanel>();
        Add<OfferInterruptPanel>();
        Add<ShardPopupPanel>();
        Add<ShopPanel>();
    }

    private static void AddTutorialPanels()
    {
        Add<TutorialGoalsPanel>();
        // Both names are given because neither follows from the class: scene "TutorialMask" in
        // bundle "tutorial_mask".
        Add<TutorialMaskPanel>(
            DownloadType.Immediate, InstantiationType.Immediate, scene: "TutorialMask", bundle: "tutorial_mask");
        Add<TutorialTooltipPanel>(bundle: "tutorial_tooltip");
        Add<TutorialDialoguePanel>();
    }

    private static void AddCollectorsPanels() => Add<CollectorsInfoPopupPanel>();

    private static void AddDisplayCasePanels() => Add<DisplayCaseInfoPopup>();

    /// <summary>Unless told otherwise, the scene is named after the class and the bundle after the scene.</summary>
    private static void Add<T>(
        DownloadType download = DownloadType.OnDemand, InstantiationType instantiation = InstantiationType.OnDemand,
        string? scene = null, string? bundle = null) where T : UIPanel
    {
        // The default is the bare class name without its namespace, so renaming a panel class that
        // gives no scene also changes the scene and bundle it is looked up by.
        scene ??= typeof(T).Name;
        // The scene must be settled before this line, since the bundle falls back to it. AddPanel
        // takes the bundle before the scene, and as both are strings the compiler would not notice
        // a swap.
        UIPanelMapping.AddPanel(typeof(T), bundle ?? scene, scene, download, instantiation);
    }
}
