using Backend;
using Engine;
using Engine.Hosting;
using Game.Framework;
using Game.Framework.Utility;
using Game.Shell;
using Game.Ui;

namespace Varrow.Tools;

/// <summary>
/// The game as it is shipped, from its packed bundles, without a window: a new player on a backend of their own.
/// </summary>
internal sealed class HeadlessGame : IDisposable
{
    private readonly LocalBackend _backend;
    private readonly GameSession _session;

    public HeadlessGame(Vector2 screenSize)
    {
        Host = new HeadlessHost(new HeadlessOptions { ScreenSize = screenSize });
        _session = new GameSession();
        _backend = LocalBackend.StartAsync(new BackendOptions
        {
            DataFolder = Path.Combine(Host.Folders.Data, "server"),
            Clock = Host.Clock,
            OnFault = fault => Log.Exception(fault, "backend"),
        }).GetAwaiter().GetResult();
        _session.UseBackend(_backend.PlatformAddress, _backend.GameServerAddress, _backend.ContentAddress);
    }

    public HeadlessHost Host { get; }

    /// <summary>Runs the whole start-up, and takes the title screen away.</summary>
    public void Start()
    {
        _session.Boot();
        Host.RunUntil(() =>
        {
            // In every frame, because signing in as a new player forgets it.
            Runtime.Preferences.SetInt("accepted_tos", 1);
            return ServiceManager.Exists<GoalManager>() && !ServiceManager.Resolve<GoalManager>().IsRunning;
        });
        Runtime.Scenes.FindAll<StartupLoadingScreen>().FirstOrDefault()?.Owner.ActiveSelf = false;
        UIPanelMapping_Game.Init();
        ServiceManager.Resolve<AsyncPanelLoader>();
    }

    /// <summary>
    /// Loads a panel through the manager, and opens it with its sample. Null after a failure, which has been logged.
    /// </summary>
    public UIPanel? Open(Type type)
    {
        var uiMgr = ServiceManager.Resolve<UIMgr>();
        if (type == typeof(ErrorPanel))
            _ = ErrorPanel.instance;

        var loading = new WaitForPanelLoad(uiMgr.LoadPanel(type));
        Host.RunUntil(() => !loading.KeepWaiting);
        var panel = uiMgr.FindPanelIfExists(type);
        panel?.OnStandaloneRun();
        panel?.Open();
        return panel;
    }

    public void Dispose()
    {
        _session.Dispose();
        _backend.DisposeAsync().AsTask().Wait();
        Host.Dispose();
    }
}
