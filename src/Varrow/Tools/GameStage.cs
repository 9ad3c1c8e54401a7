using System.Collections;
using Engine;
using Engine.Assets;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Hosting;
using Game.Account;
using Game.Bundles;
using Game.Framework;
using Game.Online.Resources;
using Game.Shell;
using Game.Ui;

namespace Varrow.Tools;

/// <summary>
/// Runs the whole game for a new player, and puts in front of it what cannot be shown alone: "game/NAME" is the panel of that
/// class, filled by its <see cref="UIPanel.OnStandaloneRun"/>, or the template <c>content/specimens/game/NAME</c>.
/// </summary>
internal sealed class GameStage : IDisposable
{
    private const string Prefix = "game";
    private const string Specimens = "specimens/";
    private const int AboveAllPanels = 1500;

    private readonly OwnBackend _backend = new(Runtime.Host.Folders, Runtime.Host.Clock, seed: 1);
    private readonly GameSession _session = new();
    private readonly CoroutineService _routines = new SceneObject("GameStage").Add<CoroutineService>();
    private readonly string _language;
    private readonly Routine _start;
    private Action? _takeAway;

    public GameStage(string language = "en")
    {
        _language = language;
        Runtime.Assets.Mount("specimens", new FolderSource(Path.Combine(AuthoredContent.Folder, "specimens")));
        _routines.Owner.KeepAcrossScenes();
        _session.UseBackend(_backend.Address);
        _session.Boot();
        _start = _routines.StartRoutine(Start());
    }

    /// <summary>The game alone, the panels that have a sample, and the specimens.</summary>
    public static IEnumerable<string> Names =>
    [
        Prefix,
        .. PanelTypes
            .Where(type => type.GetMethod(nameof(UIPanel.OnStandaloneRun))!.DeclaringType != typeof(UIPanel))
            .Select(type => $"{Prefix}/{type.Name}"),
        .. SpecimenStage.Names.Where(IsFor).Select(Shorten),
    ];

    private static IEnumerable<Type> PanelTypes
    {
        get
        {
            UIPanelMapping_Game.Init();
            return UIPanelMapping.GetEntryList().Select(entry => entry.systemType);
        }
    }

    public static bool IsFor(string name) => Shorten(name).Split('/')[0] == Prefix;

    /// <summary>As soon as the game runs, it takes the place of whatever was shown.</summary>
    public Routine Show(string name) => _routines.StartRoutine(Present(Shorten(name)));

    /// <returns>The size that it was made for; null, with the reason in the log, if it never came.</returns>
    public Vector2? ShowNow(string name, HeadlessHost host)
    {
        var showing = Show(name);
        try
        {
            host.RunUntil(() => showing.IsDone);
            return Canvas.ReferenceScreen;
        }
        catch (TimeoutException)
        {
            Log.Error($"The game does not get as far as showing \"{name}\".");
            return null;
        }
    }

    public void Dispose()
    {
        _session.Dispose();
        _backend.Dispose();
    }

    private static string Shorten(string name) => name.StartsWith(Specimens, StringComparison.Ordinal) ? name[Specimens.Length..] : name;

    private IEnumerator Start()
    {
        while (!_session.HasStarted || Runtime.Scenes.FindAll<StartupLoadingScreen>().Any())
        {
            if (Runtime.Scenes.FindAll<LegalPopupPanel>().FirstOrDefault() is { IsOpen: true } terms)
                terms.acceptButton.Clicked.Raise();
            yield return null;
        }

        User.SetLanguage(_language).OnSuccess(_ => ServiceManager.Resolve<ResourceCache>().RefreshWithServer()).Send();

        // A specimen belongs to no bundle, so nothing else would load those that it names.
        var bundles = ServiceManager.Resolve<AssetBundleManager>();
        foreach (var load in bundles.assetBundleManifest!.GetAllAssetBundles().Select(bundles.LoadAssetBundle).ToArray())
            yield return load;
    }

    private IEnumerator Present(string name)
    {
        yield return _start;
        _takeAway?.Invoke();
        _takeAway = null;
        if (PanelTypes.FirstOrDefault(type => name.Equals($"{Prefix}/{type.Name}", StringComparison.OrdinalIgnoreCase)) is { } panelType)
            yield return new WaitForPanelLoad(ServiceManager.Resolve<UIMgr>().EnsurePanel(panelType, OpenWithSample));
        else if (name != Prefix)
            PutInFront(Runtime.Assets.Load<Template>(Specimens + name));
    }

    private void OpenWithSample(UIPanel panel)
    {
        if (panel.IsClosed)
            _takeAway = panel.Close;
        panel.OnStandaloneRun();
        panel.Open();
    }

    private void PutInFront(Template specimen)
    {
        var stage = new SceneObject("Stage");
        stage.Add(new Canvas { SortOrder = AboveAllPanels });
        _takeAway = stage.Destroy;
        specimen.Root.Instantiate(stage);
    }
}
