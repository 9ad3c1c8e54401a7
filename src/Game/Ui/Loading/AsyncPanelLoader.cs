using System.Collections;
using Game.Bundles;

namespace Game.Ui;

/// <summary>
/// Loads the scenes of panels from the bundles that the <see cref="UIPanelMapping"/> names, and keeps those bundles.
/// </summary>
public sealed class AsyncPanelLoader : Component, IPanelLoader
{
    private readonly Dictionary<string, AssetBundleLoadLevelOperation> _bundleLoads = [];
    private readonly Dictionary<Type, PanelLoadOp> _panelLoads = [];
    private UIMgr _uiMgr = null!;

    public bool IsLoading(Type type) => _panelLoads.ContainsKey(type);

    public bool CanLoad(Type type) => UIPanelMapping.CanLoad(type);

    /// <summary>Ends in a later frame, whatever the outcome.</summary>
    public IPanelFuture LoadPanel(Type type)
    {
        if (_panelLoads.TryGetValue(type, out var load))
            return load;

        // This first: if it throws, no load must be left on record that nothing will ever end.
        var scene = LoadSceneForPanel(type);
        load = _panelLoads[type] = new PanelLoadOp();
        StartRoutine(AwaitPanel(type, scene, load));
        return load;
    }

    /// <summary>The one load of the panel's scene. Null, with a line in the log, if it cannot begin.</summary>
    public AssetBundleLoadLevelOperation? LoadSceneForPanel(Type type)
    {
        if (UIPanelMapping.GetEntry(type) is not { } entry)
        {
            Log.Error($"Panel Type not found {type.FullName}");
            return null;
        }

        var bundle = entry.loadingBundleName;
        if (_bundleLoads.GetValueOrDefault(bundle) is { IsDone: true } spent && _uiMgr.FindPanelIfExists(type) is null)
            Forget(spent);
        if (_bundleLoads.TryGetValue(bundle, out var known))
            return known;

        var bundles = ServiceManager.Resolve<AssetBundleManager>();
        if (bundles.LoadLevelAsync(bundle, entry.sceneName, isAdditive: true) is not { } load)
            return null;

        _bundleLoads[bundle] = load;
        StartRoutine(ForgetIfFailed(load));
        return load;
    }

    protected override void OnEnabled()
    {
        _uiMgr = UIMgr.Current;
        _uiMgr.RegisterPanelLoader(this);
    }

    protected override void OnDisabled() => _uiMgr.UnregisterPanelLoader(this);

    private IEnumerator AwaitPanel(Type type, AssetBundleLoadLevelOperation? scene, PanelLoadOp load)
    {
        yield return null;
        yield return scene;

        // A panel registers while its scene is added, so one that is missing now will never come.
        var panel = _uiMgr.FindPanelIfExists(type);
        while (panel.IsAlive() && panel is { isInitialized: false, Owner.IsActive: true })
            yield return null;

        _panelLoads.Remove(type);
        if (panel.IsAlive() && panel.isInitialized)
        {
            load.Complete(panel);
            yield break;
        }

        var reason = scene is null
            ? "its load did not begin"
            : scene.Error ?? WhyAbsent(type, scene.Scene);
        var error = $"{type.Name} cannot be loaded: {reason}";
        Log.Error(error);
        if (scene is not null)
            Forget(scene);
        load.Fail(error);
    }

    private static string WhyAbsent(Type type, Scene? scene) =>
        scene?.Roots.FirstOrDefault(root => root.Components.ToArray().Any(type.IsInstanceOfType)) switch
        {
            null => "no root of its scene has such a panel",
            { IsActive: false } => "it is not active",
            _ => "its OnCreated does not call the base",
        };

    private IEnumerator ForgetIfFailed(AssetBundleLoadLevelOperation load)
    {
        yield return load;
        if (load.Scene is null)
            Forget(load);
    }

    /// <summary>Lets go of a load that has left no panel behind, so that the next request starts from nothing.</summary>
    private void Forget(AssetBundleLoadLevelOperation load)
    {
        if (_bundleLoads.GetValueOrDefault(load.bundleName) != load)
            return;
        // A shared scene stays for the panels that it did bring.
        if (load.Scene is { } shared && _uiMgr.AllPanels.Any(panel => panel.Owner.Scene == shared))
            return;

        _bundleLoads.Remove(load.bundleName);
        if (load.Scene is { } scene)
            Runtime.Scenes.Unload(scene);
        load.Unload();
    }

    private sealed class PanelLoadOp : IPanelFuture
    {
        private UIPanel? _loadedPanel;
        private Action<UIPanel>? _onPanelLoaded;
        private Action? _onFailed;

        public bool IsLoaded => _loadedPanel is not null;

        public string? Error { get; private set; }

        public void Then(Action<UIPanel>? action)
        {
            if (_loadedPanel is null)
                _onPanelLoaded += action;
            else
                action?.Invoke(_loadedPanel);
        }

        public void Else(Action? action)
        {
            if (Error is null)
                _onFailed += action;
            else
                action?.Invoke();
        }

        // Guarded: the action that lifts the lock comes after one that may throw.
        public void Complete(UIPanel panel) => Guard.Raise(_onPanelLoaded, _loadedPanel = panel, panel);

        public void Fail(string error)
        {
            Error = error;
            Guard.Raise(_onFailed);
        }
    }
}
