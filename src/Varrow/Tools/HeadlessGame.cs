using Backend;
using Engine;
using Engine.Assets;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Hosting;
using Game.Bundles;
using Game.Framework;
using Game.Shell;
using Game.Ui;

namespace Varrow.Tools;

/// <summary>
/// The game as it is shipped, from its packed bundles, without a window: a new player on a backend of their own.
/// </summary>
internal sealed class HeadlessGame : IDisposable
{
    private const int AboveAllPanels = 1500;

    private readonly OwnBackend _backend;
    private readonly GameSession _session;

    public HeadlessGame(Vector2 screenSize)
    {
        Host = new HeadlessHost(new HeadlessOptions { ScreenSize = screenSize });
        _session = new GameSession();
        Runtime.Assets.Mount("specimens", new FolderSource(Path.Combine(AuthoredContent.Folder, "specimens")));
        _backend = new OwnBackend(Host.Folders, Host.Clock, seed: 1);
        _session.UseBackend(_backend.Address);
    }

    public HeadlessHost Host { get; }

    public bool HasStarted => _session.HasStarted;

    /// <summary>Runs the whole start-up, until the title screen has gone.</summary>
    /// <exception cref="ArgumentException">The head start names something that is not defined.</exception>
    public void Start(HeadStart? start = null)
    {
        _backend.Server.BeginNewPlayers(start ?? new HeadStart());
        _session.TellStory(start?.WithStory ?? false);
        _session.Boot();
        Host.RunUntil(() =>
        {
            // In every frame, because signing in as a new player forgets it.
            TermsOfService.MarkAccepted();
            return HasStarted && !Runtime.Scenes.FindAll<StartupLoadingScreen>().Any();
        });
    }

    /// <summary>Puts a template in front of the game, with all bundles at hand; "specimens/" may be left out.</summary>
    public SceneObject PutInFront(string name)
    {
        // A specimen belongs to no bundle, so nothing else would load those that it names.
        var bundles = ServiceManager.Resolve<AssetBundleManager>();
        var loads = bundles.GetAllAssetBundleNames().Select(bundles.LoadAssetBundle).ToList();
        Host.RunUntil(() => loads.TrueForAll(load => load.IsDone));

        var stage = new SceneObject("Stage");
        stage.Add(new Canvas { SortOrder = AboveAllPanels });
        SpecimenStage.FindTemplate(name).Instantiate(stage);
        return stage;
    }

    /// <summary>
    /// Loads a panel through the manager, and opens it with its sample. Null after a failure, which has been logged.
    /// </summary>
    public UIPanel? Open(Type type)
    {
        var uiMgr = UIMgr.Current;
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
        _backend.Dispose();
        Host.Dispose();
    }
}
