using Engine.Assets;
using Engine.Platform;
using Game.Bundles;
using Game.DevConsole;
using Game.Idle;
using Game.Ui;

namespace Game.Shell;

/// <summary>
/// The game on a running engine: the way in for the program, its tools and its tests. From the start, content can name the
/// game's components and labels have their texts. Dispose it before the host, and nothing of it stays in the process.
/// </summary>
public sealed class GameSession : IDisposable
{
    internal const string ScreenlessScene = "Screenless";

    /// <param name="contentFolder">Where the resources and languages are; without it, beside the program.</param>
    public GameSession(string? contentFolder = null)
    {
        contentFolder ??= ContentFolder.Shipped;
        ForgetStatics();
        RegisterTypes();
        Runtime.Assets.Mount(AssetLibrary.Resources, new FolderSource(Path.Combine(contentFolder, "resources")));
        LanguageManager.MountTables(contentFolder);
    }

    /// <summary>Whether the start-up has succeeded. During a restart it is false again.</summary>
    public bool HasStarted => ServiceManager.Find<QZApp>() is GameInit { HasStarted: true };

    /// <summary>Lets content name the game's components, and makes its buttons and toggles the game's own.</summary>
    public static void RegisterTypes()
    {
        TypeCatalog.Register(typeof(GameSession).Assembly);
        TypeCatalog.Refine<Button, VexorButton>();
        TypeCatalog.Refine<Toggle, VexorToggle>();
    }

    /// <summary>Talks to these addresses, whatever the configuration file says. Restarts keep them.</summary>
    public void UseBackend(string platform, string gameServer, string contentServer)
    {
        ConfigDatabase.SetSessionOverride("platform", platform);
        ConfigDatabase.SetSessionOverride("kelvane_api", platform);
        ConfigDatabase.SetSessionOverride("server", gameServer);
        ConfigDatabase.SetSessionOverride("asset_server", contentServer);
    }

    /// <summary>Talks to a backend that plays all three parties at one address.</summary>
    public void UseBackend(Uri address)
    {
        var origin = address.GetLeftPart(UriPartial.Authority);
        UseBackend(origin, $"{origin}/game/", $"{origin}/content/");
    }

    /// <summary>Whether the scenes of the story play. Tests and tools that are about something else do without them.</summary>
    public void TellStory(bool isTold) => ConfigDatabase.SetSessionOverride(Live.PlotPointService.SkipStoryKey, $"{!isTold}");

    /// <summary>Reads the title screen ahead of the boot, for a caller who would otherwise only wait.</summary>
    public void ReadAhead() => _ = Runtime.Assets.Load<Template>("scenes/Loading").Root;

    /// <summary>Starts the game with the next frame.</summary>
    public void Boot() => Runtime.Scenes.Load("Boot");

    /// <summary>Starts a <see cref="ScreenlessApp"/> instead.</summary>
    public void BootWithoutScreens()
    {
        ConfigDatabase.Init();
        GameClientApiVersion.Register();
        Runtime.Scenes.Load(ScreenlessScene);
    }

    public void Dispose()
    {
        if (ServiceManager.Find<TickworkService>() is { } simulation)
            Guard.Raise(simulation.HandleQuit);
        ServiceManager.OnTeardown();
        ForgetStatics();
    }

    /// <summary>Everything that outlives a restart of the game but must not outlive the engine is listed here.</summary>
    internal static void ForgetStatics()
    {
        LanguageManager.Reset();
        ServiceManager.Clear();
        ConfigDatabase.Clear();
        BuildVersion.Clear();
        IdleScreen.ReentryPopupPanel.MinimumSecondsAway = 0;
        OutsideParties.Current = new OutsideParties();
        Analytics.FirebaseAnalyticsManager.Forget();
        Analytics.Tallykeep.Tallykeep.Instance.Cleanup();
        Analytics.Core.ConnectionTester.Forget();
        GameEventManager.Clear();
        Store.Offer.Unload();
        Online.Platform.PlatformService.RecoverToken = null;
        Online.Platform.Stats.StatsService.ForgetCaches();
        Online.Platform.Payments.PaymentDelegateIAP.ForgetStore();
        UIPanelMapping.Clear();
        UILayerConfig.Config = null;
        GameCommands.godMode = GameCommands.goalGodMode = false;
        GameCommands.versionOverlay = null;
        VexorCommands.ForgetLastError();
        AssetBundleManager.variantLevel = AssetBundleManager.BundleVariantLevel.hd;
    }
}
