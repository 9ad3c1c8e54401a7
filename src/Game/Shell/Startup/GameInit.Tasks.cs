using System.Collections;
using Engine.Platform;
using Game.Account;
using Game.Ads;
using Game.Analytics;
using Game.Analytics.Tallykeep;
using Game.Audio;
using Game.Bundles;
using Game.Collection;
using Game.Framework.Utility;
using Game.IdleScreen;
using Game.Live;
using Game.Online.GameServer;
using Game.Online.Platform.Notifications;
using Game.Online.Resources;
using Game.Social;
using Game.Tutorial;
using Game.Ui;
using GameServer = Game.Online.GameServer;

namespace Game.Shell;

// The tasks of the game's goals, in their order. None has a time limit of its own: what they wait for ends by itself,
// well or badly.
public sealed partial class GameInit
{
    private AssetBundlePreloader? _bundlePreloader;

    private static UIMgr Panels => UIMgr.Current;

    private static Idle.Content? MainOperation => Character.GetFirst()?.main_content;

    private static IEnumerator TaskInitializeTickwork(Task task)
    {
        Simulation.Initialize(task.Success);
        _ = new TradeCooldownWaiter(Simulation);
        yield return task.WaitForComplete();
    }

    private static IEnumerator TaskLoginGameServer(Task task)
    {
        User.Fetch(Answered, Refused);
        yield return task.WaitForComplete();
        task.LogAudit("Request Player Data Complete!");

        void Answered(Response response)
        {
            if (MainOperation is null)
                task.Retry("The reply holds no player.");
            else
                task.Success();
        }

        void Refused(Response response)
        {
            if (PlayerBan.ExtractGoalError(response, out var ban))
            {
                task.Retry("Player Banned", ban);
                return;
            }

            Log.Warning($"The player cannot be fetched: {response.Failure?.Message ?? response.rawRequest.Text}");
            task.Retry("", StartupDialogs.TroubleWithSave(response));
        }
    }

    private static IEnumerator TaskInitializeSettings(Task task) => Do(task, () =>
    {
        GameAds.SetDataProcessingOptions([]);

        // A desktop has no advertising id, so there is nothing that the player could allow.
        EventBuilder.SetUserSettingIfChanged(EventBuilder.Event_UserSetting_Key_AdTracking, "Denied");
    });

    private IEnumerator TaskPreloadBundles(Task task)
    {
        UIPanelMapping_Game.Init();
        var bundles = UIPanelMapping.GetImmediateDownloadList();
        if (MainOperation!.IsProbablyFirstTime())
            bundles.AddRange(FirstTimePreloadBundles.Bundles);

        // A bundle that does not come is asked for again by whoever needs it, and that is where it is missed.
        _bundlePreloader = AssetBundlePreloader.Start(bundles);
        if (_bundlePreloader.HasLoads)
            yield return _bundlePreloader.WaitForComplete(ShowProgress);
        task.Success();
        task.LogAudit("Bundle preloading complete");
    }

    private static IEnumerator TaskPrefetchResources(Task task) =>
        Do(task, () => ResourceCache.Current.FetchBySymbol("traits.config", null));

    private static IEnumerator TaskSetLoginStats(Task task) => Do(task, () => Platform.Stats.SetStats("private",
        new Dictionary<string, string>
        {
            ["os"] = Device.SystemDescription,
            ["client_version"] = BuildVersion.ClientVersion,
            ["campaign_or_event"] = "campaign",
            ["currency_code"] = StoreRegion.FindCurrencyCode() ?? "Unknown",
        }));

    private static IEnumerator TaskInitializeLocalNotifications(Task task) =>
        Do(task, () => ServiceManager.ProvideWithDefaultContainer(new LocalNotificationService()));

    private static IEnumerator TaskInitializePushNotifications(Task task) =>
        Do(task, () => ServiceManager.ProvideWithDefaultContainer(new PushNotificationService()));

    private IEnumerator TaskInstantiateImmediateUI(Task task)
    {
        UIPanelMapping_Game.Init();
        var load = UIPanelMapping.DownloadAndInstantiateImmediate();
        while (!load.IsDone)
        {
            ShowProgress(load.Progress);
            yield return null;
        }

        // The goal may go on for as long as the terms are read.
        ShowProgress(_shareOfGoals);
        if (load.Error is { } error)
        {
            task.Retry(error);
            yield break;
        }
        task.Success();
        task.LogAudit("Panel Instantiation Complete!");
    }

    private static IEnumerator TaskInitializeHelpshift(Task task) =>
        Do(task, () => ServiceManager.Find<HelpshiftService>()?.Initialize(Platform.User));

    private static IEnumerator TaskInitializeHud(Task task)
    {
        yield return WaitForDefinitions();
        if (MainOperation is not { Archetype: not null, StageArchetype: not null })
        {
            // Records ask for their definitions as they load, so no retry short of a new log-in would bring them.
            task.Failed("The definitions of the main operation did not come.");
            yield break;
        }
        task.LogAudit("Resource cache ready");

        yield return LoadPanel<MainHUDPanel>(task);
        if (!task.IsRunning)
            yield break;

        Panels.FindPanelIfExists<MainHUDPanel>()!.Open();
        task.LogAudit("MainHUDPanel loaded");
        task.Success();
    }

    private IEnumerator TaskUnloadPreloadedBundles(Task task) => Do(task, () =>
    {
        _bundlePreloader?.Dispose();
        _bundlePreloader = null;
    });

    private IEnumerator TaskLoadMainIdleContent(Task task)
    {
        yield return WaitForDefinitions();
        yield return LoadPanel<IdlePanel>(task);
        if (!task.IsRunning)
            yield break;

        var idlePanel = Panels.FindPanelIfExists<IdlePanel>()!;
        idlePanel.Init();
        Simulation.SetContent(MainOperation!);
        using (var downloads = new DownloadProgressTracker(ServiceManager.Resolve<AssetBundleManager>()))
        {
            while (idlePanel.IsLoadingGenerators)
            {
                downloads.Tick();
                ShowProgress(downloads.Progress);
                yield return null;
            }
        }

        AutoHighlighting.TryResume(Simulation.ServerContent.currentStageIndex);
        ServiceManager.Resolve<NotificationStateTracker>().Initialize();
        idlePanel.Open();
        task.Success();
    }

    private static IEnumerator TaskInitializeTutorials(Task task)
    {
        var tutorials = (TutorialManager)ServiceManager.Resolve<GameServer.Tutorial.TutorialManager>();
        tutorials.RegisterTickworkListeners();
        new GameServer.Tutorial.TutorialInitializer().Initialize(onInitialized: task.Success, onFailure: task.Retry);
        yield return task.WaitForComplete();
        tutorials.StartProcessingCommands();
        task.LogAudit("Tutorial Data Retrieval Complete!");
    }

    private static IEnumerator TaskSetFirebaseUserProperties(Task task) =>
        Do(task, () => FirebaseAnalyticsManager.SetFirebaseUserProperties(Simulation.ServerContent));

    private IEnumerator TaskLoadComplete(Task task) => Do(task, () =>
    {
        var events = ActiveEventService.Current;
        GameAds.Initialize(_adUserIdTimeoutSeconds, () => VarrowAudioSettings.GetInstance?.HandleAdMute());
        events.Initialize(Platform);
        ServiceManager.Resolve<GameAnnouncementService>().Initialize();
        new EventAnnouncements(events, Simulation).Start();
        StandstillLock.Start();
        MissedStageEnd.ShowIfAny(next: () => PlotPointService.Current.GameIsReady(StartTutorials));
        BeginTallykeepSession();
        OnApplicationGoalsComplete();
    });

    private IEnumerator StopMusic(Task task) => Do(task, () =>
    {
        _loadingScreen?.StopMusic();
        ServiceManager.Resolve<AudioManager>().dynamicMusic.useSongsJukebox = true;
    });

    /// <summary>The routine of a task that has nothing to wait for.</summary>
    private static IEnumerator Do(Task task, Action work)
    {
        work();
        task.Success();
        yield break;
    }

    /// <summary>Waits for all definitions, also for those that others ask for.</summary>
    private static IEnumerator WaitForDefinitions()
    {
        var definitions = ResourceCache.Current;
        while (definitions.IsFetching)
            yield return null;
    }

    /// <summary>Asks for a retry if the panel does not come.</summary>
    private static IEnumerator LoadPanel<T>(Task task) where T : UIPanel
    {
        var load = Panels.LoadPanel<T>();
        yield return new WaitForPanelLoad(load);
        if (load.Error is { } error)
            task.Retry(error);
    }

    private static void StartTutorials()
    {
        if (ServiceManager.Find<GameServer.Tutorial.TutorialManager>()?.StateMachineManager is not { } tutorials)
            return;

        tutorials.SetGameLoaded();
        tutorials.GameStarted = true;
        tutorials.FireEvent(new() { ["event"] = "game_started" });
    }

    private static void BeginTallykeepSession()
    {
        var isForDevelopers = !ConfigDatabase.IsProduction;
        var config = new TallykeepConfig
        {
            appId = BuildVersion.BundleIdentifier ?? "",
            appSecret = ConfigDatabase.Find("tallykeep_app_secret") ?? "",
            platform = "android",
            clientVersion = BuildVersion.ClientVersion,
            showDebugEvents = isForDevelopers,
            showEventResponse = isForDevelopers,
            isDevGame = isForDevelopers,
        };
        Tallykeep.Instance.Setup(config, new TallykeepUserData());
        Tallykeep.Instance.SendEvent(new SessionBeginEvent());
    }
}
