namespace Game.Ui;

// Loading panels on demand.
public sealed partial class UIMgr
{
    private readonly Dictionary<Type, LoadedPanelFuture> _loadedFutures = [];
    private IPanelLoader? _panelLoader;

    public void RegisterPanelLoader(IPanelLoader loader) => _panelLoader = loader;

    public void UnregisterPanelLoader(IPanelLoader loader)
    {
        if (_panelLoader == loader)
            _panelLoader = null;
    }

    public bool HasPanelLoader() => _panelLoader is not null;

    public bool CanGotoPanel<T>() where T : UIPanel =>
        FindPanelIfExists<T>() is { isInitialized: true } || (_panelLoader?.CanLoad(typeof(T)) ?? false);

    /// <summary>Starts loading a panel. Takes no lock, and leaves a failure to the caller.</summary>
    /// <exception cref="ArgumentException">The panel does not exist, and cannot be loaded.</exception>
    public IPanelFuture LoadPanel(Type type)
    {
        if (_panelLoader?.IsLoading(type) is true)
            return _panelLoader.LoadPanel(type);
        if (_loadedFutures.TryGetValue(type, out var loaded))
            return loaded;
        return _panelLoader?.CanLoad(type) is true
            ? _panelLoader.LoadPanel(type)
            : throw new ArgumentException($"Don't know how to load panel: {type.FullName}");
    }

    /// <inheritdoc cref="LoadPanel(Type)"/>
    /// <param name="action">Runs on the panel once that is there.</param>
    public IPanelFuture LoadPanel<T>(Action<T>? action = null) where T : UIPanel
    {
        var future = LoadPanel(typeof(T));
        if (action is not null)
            future.Then(panel => action((T)panel));
        return future;
    }

    /// <summary>
    /// Runs the action on the panel: at once if it exists, otherwise after a load during which the interface is locked.
    /// If the load fails, the lock is lifted and the player is told.
    /// </summary>
    /// <inheritdoc cref="LoadPanel(Type)" path="/exception"/>
    public IPanelFuture EnsurePanel(Type type, Action<UIPanel>? action = null)
    {
        var future = LoadPanel(type);
        if (future.IsLoaded)
        {
            future.Then(action);
            return future;
        }

        AddLock(type);
        future.Then(action);
        future.Then(_ => RemoveLock(type));
        future.Else(() => GiveUp(type));
        return future;
    }

    /// <inheritdoc cref="EnsurePanel(Type, Action{UIPanel})"/>
    public IPanelFuture EnsurePanel<T>(Action<T>? action = null) where T : UIPanel =>
        EnsurePanel(typeof(T), action is null ? null : panel => action((T)panel));

    /// <summary>Loads the panel if necessary, and opens it.</summary>
    public IPanelFuture GotoPanel(Type type) => EnsurePanel(type, panel => panel.Open());

    /// <inheritdoc cref="GotoPanel(Type)"/>
    public IPanelFuture GotoPanel<T>() where T : UIPanel => GotoPanel(typeof(T));

    /// <summary>
    /// Opens a panel for what the action gives it. A panel that is open already, or still arriving, keeps what it has: it sells
    /// what it shows, however quickly the player clicks on two things.
    /// </summary>
    /// <param name="prepare">Runs just before the panel opens.</param>
    /// <inheritdoc cref="LoadPanel(Type)" path="/exception"/>
    public IPanelFuture GotoPanel<T>(Action<T> prepare) where T : UIPanel => EnsurePanel<T>(panel =>
    {
        if (panel.IsOpen)
            return;

        prepare(panel);
        panel.Open();
    });

    private void GiveUp(Type type)
    {
        RemoveLock(type);
        var (title, text) = (LanguageManager.Get("Error"), LanguageManager.Get("ErrorText"));
        ServiceManager.Find<ErrorLogger>()?.OnError(title, text, onConfirm: null, onCancel: null);
    }
}
