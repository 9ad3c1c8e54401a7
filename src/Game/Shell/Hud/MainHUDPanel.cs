using Engine.Particles;
using Game.Collection;
using Game.Idle;
using Game.IdleScreen;
using Game.Live;
using Game.Online.Platform;
using Game.Social;
using Game.Store;
using Game.Ui;
using Tickwork;

namespace Game.Shell;

/// <summary>
/// The head-up display, which lies over the idle screen for as long as the game runs. It has no feature of its own: it decides
/// which entries show, and each of them opens the panel that has one.
/// </summary>
public sealed partial class MainHUDPanel : UIPanel
{
    [Authored(Required = true)] public WalletUI walletUI = null!;
    [Authored(Required = true)] public OperationInfo operationInfo = null!;
    [Authored(Required = true)] public IdleGoalListUI goalListUI = null!;

    /// <summary>The idle panel says when it shows.</summary>
    [Authored(Required = true)] public Button ascensionButton = null!;

    /// <summary>The emitters among its children are for a lamp that is ready to be lit.</summary>
    [Authored(Required = true)] public ParticleEmitter ascensionParticleSystem = null!;

    /// <summary>Buys up to the next milestone. The idle panel sets and follows it.</summary>
    [Authored(Required = true)] public Toggle unitAmountToggleBtn = null!;

    [Authored(Required = true)] public Button gamesettingsButton = null!;
    [Authored] public AtomNotificationIcon? collectionMembersNotification;
    [Authored] public AtomNotificationIcon? generatorUpgradesNotification;

    /// <summary>Covers the badge of members while something there is for the current stage.</summary>
    [Authored] public AtomNotificationIcon? collectionMembersHere;

    /// <summary>Covers the badge of generators likewise.</summary>
    [Authored] public AtomNotificationIcon? generatorUpgradesHere;

    [Authored] public AtomNotificationIcon? settingsNotification;
    [Authored] public EventProgressDisplay? eventProgress;
    [Authored] public EventNotifierButton? eventNotifierButton;
    [Authored] public Button? eventInfoButton;
    [Authored] public EventHUDTimer? eventHUDTimer;

    /// <summary>Shows that no answer comes while the player plays on. Behind a lock, the <see cref="LoadingWidget"/> says it.</summary>
    [Authored(Required = true)] public SceneObject noAnswerSign = null!;

    [Authored(Required = true)] public Transform barTransform = null!;
    [Authored] public float normalHeight = 232;
    [Authored] public float eventHeight = 252;

    /// <summary>Null where the display is opened with no game around it.</summary>
    private TickworkService? _host;

    protected override void OnCreated()
    {
        base.OnCreated();
        _host = ServiceManager.Find<TickworkService>();
        AttachNavigation();
        gamesettingsButton.Clicked.Add(OpenSettings);
        ascensionButton.Clicked.Add(OnAscendClicked);
        eventInfoButton?.Clicked.Add(OpenEventThreshold);
        eventNotifierButton?.button.Clicked.Add(walletUI.ForceRefreshCurrencyUI);
        if (_host is null)
            return;

        // Also while it is closed: a stage may begin behind a scene of the story.
        WhileAlive.Listen<StageBeganEvent>(OnStageBegan);
        goalListUI.SubscribeToTickworkEvents();
        eventProgress?.SubscribeToTickworkEvents();
        eventNotifierButton?.Subscribe();
        eventHUDTimer?.Subscribe();
        BindBadges();
    }

    protected override void OnOpen()
    {
        WhileOpen.OnPanelEntered(HandlePanelEntered);
        WhileOpen.OnPanelExited(HandlePanelExited);
        idleToggle.IsOn = true;
        ShowAscensionParticles(true);
        if (_host is null)
            return;

        walletUI.ShowDefaultCurrencies(onBackFromStore: null, onStoreOpened: null);
        InitOfferButtons();
        WhileOpen.EverySecond(TellOfGoodBuys);
        WhileOpen.EverySecond(() => noAnswerSign.ActiveSelf = Delivery.IsAnyLate && !uiMgr.IsAnyUILocked);
        if (_host.HasContent)
            ShowMostRecentOffers();
    }

    private static void OpenEventThreshold() => EventThresholdPanel.OpenWith(next: null, onEventEnd: false);

    private void OpenSettings() => uiMgr.GotoPanel<GameSettingsMenu>();

    private void OnAscendClicked() => uiMgr.EnsurePanel<IdlePanel>(idle => idle.OnAscendClicked());

    private void BindBadges()
    {
        var tracker = ServiceManager.Resolve<NotificationStateTracker>();
        collectionMembersNotification?.Set(tracker.CollectionMembersNotication);
        collectionMembersHere?.Set(tracker.CollectionMembersHere);
        generatorUpgradesNotification?.Set(tracker.GeneratorsNotication);
        generatorUpgradesHere?.Set(tracker.GeneratorsHere);
        settingsNotification?.Set(ServiceManager.Find<HelpshiftService>() is { } support
            ? new CompositeNotificationAtom(tracker.AnnouncementsNotication, support.Notification)
            : tracker.AnnouncementsNotication);
    }

    private void OnStageBegan(StageBeganEvent began)
    {
        var (operation, stage) = (_host!.ServerContent, _host.CurrentStage!);
        var isEvent = operation.Archetype is { IsEvent: true };
        if (!isEvent)
        {
            operationInfo.Set(
                operation.GetStageTitle(), stage.stageSavedData.GetNumberOfCompletedGoals(),
                stage.stageData.numberOfGoalsRequired,
                operation.rerun ? null : operation.StageArchetype?.plotPoints?.goal_progress);
        }

        operationInfo.Owner.ActiveSelf = gamesettingsButton.Owner.ActiveSelf = !isEvent;
        barTransform.SizeOffset = new Vector2(0, isEvent ? eventHeight : normalHeight);
        eventNotifierButton?.CheckStageGate();

        _revealLevels.UpdateFromPreferences();
        UpdateButtonReveals(operation);
        Stores.EnsureData(ShowMostRecentAutomationOffer);
        Stores.EnsureData(ShowMostRecentSpecialOffer);
    }
}
