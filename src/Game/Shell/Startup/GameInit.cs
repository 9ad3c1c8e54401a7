using System.Globalization;
using Game.Ads;
using Game.Analytics;
using Game.Collection;
using Game.Framework.Utility;
using Game.Idle;
using Game.IdleScreen;
using Game.Live;
using Game.Online.Platform;
using Game.Social;
using Game.Store;
using Game.Ui;
using GameServer = Game.Online.GameServer;

namespace Game.Shell;

/// <summary>
/// The game's application object. It registers the game's services, and adds the goals that lead from the title screen to the
/// player's building.
/// </summary>
public sealed partial class GameInit : QZApp
{
    // A goal that takes longer is waiting for the player or for a distant server, and no number of frames helps it.
    private const float SecondsToHurryEachGoal = 1;

    /// <summary>Null once the start-up has succeeded.</summary>
    [Authored] private StartupLoadingScreen? _loadingScreen;

    /// <summary>How long the ads may wait for the player's id.</summary>
    [Authored] private float _adUserIdTimeoutSeconds = 60;

    private float _shareOfGoals;

    /// <summary>Whether the start-up has succeeded, so that the game is the player's.</summary>
    public bool HasStarted { get; private set; }

    private static PlatformService Platform => ServiceManager.Resolve<PlatformService>();

    private static TickworkService Simulation => TickworkService.Current;

    public override void ConfigureGoalManager(GoalManager goalManager)
    {
        goalManager.OnGoalRetry += StartupDialogs.OfferRetry;
        goalManager.OnGoalStart += OnGoalStart;
        goalManager.OnProgress += share => ShowProgress(_shareOfGoals = share);
        goalManager.OnFinished += OnFinished;
        ShowProgress(0);
    }

    public override void AddGoals(GoalManager goalManager)
    {
        goalManager.AddGoalWithTasks("Load_InitializeTickwork", TaskInitializeTickwork);
        goalManager.AddGoalWithTasks("Load_LoginGameServer", TaskLoginGameServer, TaskInitializeSettings);
        goalManager.AddGoalWithTasks("Load_PreloadBundles",
            TaskPreloadBundles, TaskPrefetchResources, TaskSetLoginStats,
            TaskInitializeLocalNotifications, TaskInitializePushNotifications);
        goalManager.AddGoalWithTasks("Load_InstantiateUI",
            TaskInstantiateImmediateUI, TermsOfService.AcceptTask, TaskInitializeHelpshift);
        goalManager.AddGoalWithTasks("Load_InitializeHUD", TaskInitializeHud, TaskUnloadPreloadedBundles);
        goalManager.AddGoalWithTasks("Load_InitializeMainIdleContent", TaskLoadMainIdleContent);
        goalManager.AddGoalWithTasks("Load_InitializeTutorials", TaskInitializeTutorials, TaskSetFirebaseUserProperties);
        goalManager.AddGoalWithTasks("Load_Complete", TaskLoadComplete, StopMusic);
    }

    protected override void OnFirstFrame()
    {
        ServiceManager.ProvideWithDefaultContainer<ErrorLogger>(new ErrorPanel.Logger { Restart = Account.AccountChange.Restart });
        try
        {
            Initialize(typeof(GameInit).Assembly);
        }
        catch (Exception badSetting) when (badSetting is KeyNotFoundException or FormatException)
        {
            Log.Exception(badSetting);
            StartupDialogs.ReportBadConfiguration();
            return;
        }

        ProvideGameServices();
        Platform.OnNewUser += OnNewUser;
        InitiateGoals();
        _loadingScreen?.PlayMusic();
    }

    protected override void OnPaused(bool paused)
    {
        if (!paused)
            ServiceManager.Find<ActiveEventService>()?.OnApplicationResume();
        if (!ServiceManager.Exists<TickworkService>())
            return;

        if (paused)
        {
            Simulation.HandleSuspend();
            return;
        }
        Log.Warning("OnApplicationPause");
        Simulation.HandleResume(wasRealResume: true, force: false);
    }

    protected override void OnQzidAvailable(long qzid)
    {
        _loadingScreen?.SetQzidText(qzid);
        var id = qzid.ToString(CultureInfo.InvariantCulture);
        FirebaseAnalyticsManager.SetUserId(id);
        FirebaseAnalyticsManager.SetOnInit(
            () => FirebaseAnalyticsManager.TryResolveWithFirebaseAnalytics(sdk => sdk.SetCrashReporterUserId(id)));
        ServiceManager.Resolve<TapjoyService>().SetUserId(qzid);
    }

    protected override void OnVersionBelowMinimum(string minimumVersion) => StartupDialogs.DemandUpdate(minimumVersion);

    /// <summary>What an earlier account has left in this computer's preferences must not count for the new one.</summary>
    private static void OnNewUser()
    {
        MaxUnitsSetting.Set(false);
        TermsOfService.Reset();
        HudRevealLevels.ClearPreferences();
        ForcedIdleGoal.ClearLastPlayedPreferences();
        AppReviewManager.ClearStoreReviewPlayerPref();
        TwitterService.ClearPlayerPrefs();
    }

    private static void OnApplicationGoalsComplete() => ServiceManager.Find<TickworkService>()?.OnApplicationLoadComplete();

    private void ProvideGameServices()
    {
        var attribution = new SingularAttributionService();
        OutsideParties.Current.Provide();
        ServiceManager.ProvideWithDefaultContainer(new GameService());
        ServiceManager.ProvideWithDefaultContainer<GameServer.Purchasing.PurchaseService>(new Purchasing.PurchaseService());
        ServiceManager.ProvideWithDefaultContainer<GameServer.Tutorial.TutorialManager>(
            new Tutorial.TutorialManager(typeof(GameInit).Assembly));
        ProvideComponent<TickworkService>();
        Simulation.Presenter = new PanelPresenter();
        ServiceManager.ProvideWithDefaultContainer(new PlotPointService());
        ServiceManager.ProvideWithDefaultContainer(new ActiveEventService());
        ServiceManager.ProvideWithDefaultContainer(new StoreService());
        ServiceManager.ProvideWithDefaultContainer<AttributionService>(attribution);
        ServiceManager.ProvideWithDefaultContainer(attribution);
        ServiceManager.ProvideWithDefaultContainer(new WaitForIdleService());
        ServiceManager.ProvideWithDefaultContainer(new GameAnnouncementService());
        FirebaseAnalyticsManager.Init();
        ServiceManager.ProvideWithDefaultContainer(new NotificationStateTracker());
        ServiceManager.ProvideWithDefaultContainer(new TapjoyService());
        ServiceManager.ProvideWithDefaultContainer(new SocialRewardService());
        ServiceManager.ProvideWithDefaultContainer(new TwitterService());
    }

    private void OnGoalStart(Framework.Utility.Goal goal)
    {
        Runtime.Hurry(SecondsToHurryEachGoal);
        _loadingScreen?.SetHeader(LanguageManager.Get(goal.Name));
    }

    private void ShowProgress(float progress) => _loadingScreen?.SetProgress(progress);

    private void OnFinished(bool success)
    {
        Runtime.Hurry(0);
        if (!success)
        {
            StartupDialogs.OfferRestart();
            return;
        }

        _loadingScreen?.Destroy();
        _loadingScreen = null;
        HasStarted = true;
        LanguageRestart.Arm();
    }
}
