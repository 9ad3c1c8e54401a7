using System.Collections;
using System.Reflection;
using Engine.Platform;
using Game.Bundles;
using Game.DevConsole;
using Game.Framework.Utility;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Online.Platform.Payments;
using Game.Online.Resources;
using Game.Serialization;
using Game.Ui;

namespace Game.Shell;

/// <summary>
/// Base class of the game's entry object in the "Loading" scene. In its first frame the subclass registers its
/// <see cref="ErrorLogger"/>, calls <see cref="Initialize"/>, registers its own services and calls <see cref="InitiateGoals"/>.
/// The object then lives until <see cref="ServiceManager.OnTeardown"/> restarts the game.
/// </summary>
public abstract partial class QZApp : Component
{
    private const int SmallMemoryInMegabytes = 1500;
    private const float SmallScreenInInches = 4.5f;

    /// <summary>The scene that holds this object, and that a restart loads anew.</summary>
    protected virtual string SceneName => "Loading";

    /// <summary>Registers the framework's services.</summary>
    /// <param name="gameModule">Where the classes of the game's server objects are.</param>
    public void Initialize(Assembly gameModule)
    {
        Owner.KeepAcrossScenes();
        ServiceManager.DisableEditorResolvers();

        // The order is binding: constructors resolve what was registered before them.
        Provide(new QZAppResolver(this));
        Provide(new LazyComponentServiceResolver<AssetBundleManager>());
        ProvideComponent<CoroutineService>();
        ServiceManager.ProvideWithDefaultContainer(new StreamFactoryService());
        ServiceManager.ProvideWithDefaultContainer(new RootObjectStore(gameModule));
        ServiceManager.ProvideWithDefaultContainer(new UIMgr(autoEnterSinglePanel: false));
        Provide(new LazyComponentServiceResolver<AsyncPanelLoader>());
        Provide(new ResourceCacheResolver());
        ProvideComponent<GoalManager>();
        ProvideComponent<DisablePool>();
        ServiceManager.ProvideWithDefaultContainer(new EventBuffer());
        ServiceManager.ProvideWithDefaultContainer(new LanguageManagerService());
        ServiceManager.ProvideWithDefaultContainer(new PlatformService());
        ServiceManager.ProvideWithDefaultContainer(new GrantableClaimDispatcher());
        ServiceManager.ProvideWithDefaultContainer(new HidePoolService());
        ServiceManager.ProvideWithDefaultContainer(new VexorConsole());
        Provide<PaymentDelegate>(
            new PaymentDelegateIAP(new PracticeTill(AskAtTill), Purchasing.PurchaseService.ReportSale));

        Owner.Add<UIKeyInputHandler>();
        Runtime.Sound.MasterVolume = ConfigDatabase.GetFloat("volume");
        OutsideParties.Current.StartSocialNetwork();
    }

    /// <summary>
    /// Loads the scenes anew. It leaves the services standing: a restart is <see cref="ServiceManager.OnTeardown"/>.
    /// </summary>
    public void TearDown() => StartRoutine(ReloadScenes());

    /// <summary>The place to subscribe to the events of the start-up.</summary>
    public virtual void ConfigureGoalManager(GoalManager goalManager) { }

    /// <summary>The place to add the game's goals, which run after those of the framework.</summary>
    public virtual void AddGoals(GoalManager goalManager) { }

    /// <summary>The player is signed in to the platform, under this account id.</summary>
    protected virtual void OnQzidAvailable(long qzid) { }

    /// <summary>The server no longer accepts this version. The start-up ends, and only this can tell the player why.</summary>
    protected virtual void OnVersionBelowMinimum(string minimumVersion) { }

    /// <summary>Shows the player a product of the till, and calls back with whether to ring it up.</summary>
    protected virtual void AskAtTill(StoreProduct product, Action<bool> answer) => Store.TillPanel.Ask(product, answer);

    /// <summary>Lowers the quality of the content on a small device. Not called when the configuration chooses.</summary>
    protected virtual void ChooseAssetBundleVariant()
    {
        if (IsSmallDevice(Device.MemoryInMegabytes, ScreenUtl.ScreenSizeInches))
            AssetBundleManager.variantLevel = AssetBundleManager.BundleVariantLevel.sd;
    }

    /// <summary>Lists the goals of the start-up and runs them.</summary>
    protected void InitiateGoals()
    {
        var goals = ServiceManager.Resolve<GoalManager>();
        goals.Clear();
        ConfigureGoalManager(goals);
        RegisterStartupAnalytics(goals);

        goals.AddGoalWithTasks("Load_InitAttributionService", TaskInitAttribution);
        goals.AddGoalWithTasks("Load_InitPlatform", TaskInitPlatform, TaskInitConsole);
        if (ConfigDatabase.HasKey("asset_server"))
        {
            goals.AddGoalWithTasks("Load_LoadAssetBundleAndMinimumClientVersion",
                TaskLoadAssetBundleVersion, new CheckMinimumVersion(OnVersionBelowMinimum).PerformTask);
            goals.AddGoalWithTasks("Load_WaitForAssetBundles", TaskInitAssetBundles);
        }
        goals.AddGoalWithTasks("Load_WaitForPlatform", TaskWaitForPlatform);

        AddGoals(goals);
        goals.Run();
    }

    /// <summary>Registers a new component on the application's own object as a service.</summary>
    protected void ProvideComponent<T>() where T : Component, new() =>
        Provide(ComponentServiceContainer<T>.CreateComponent(Owner));

    internal static bool IsSmallDevice(int megabytes, float inches) =>
        megabytes < SmallMemoryInMegabytes || inches < SmallScreenInInches;

    // Some resolvers outlast a teardown, and must give way to those of the new start.
    private static void Provide<T>(IServiceResolver<T> resolver) where T : class =>
        ServiceManager.Provide(resolver, overrideExisting: true);

    private IEnumerator ReloadScenes()
    {
        // A start-up that is under way would run on for the rest of the frame, without its services.
        Owner.Get<GoalManager>()?.Clear();
        Runtime.Scenes.Load("Empty");
        yield return Yielders.EndOfFrame;
        Owner.Destroy();
        Runtime.Scenes.Load(SceneName);
    }

    /// <summary>The application as a service: tearing it down is what restarts the game.</summary>
    public sealed class QZAppResolver(QZApp app) : IServiceResolver<QZApp>
    {
        private QZApp? _app = app;

        public bool CanResolve() => _app.IsAlive();

        public bool Exists() => _app.IsAlive();

        public QZApp? Resolve() => _app;

        public void OnTeardown()
        {
            if (_app.IsAlive())
                _app.TearDown();
            _app = null;
            ServiceManager.Remove(this);
        }
    }
}
