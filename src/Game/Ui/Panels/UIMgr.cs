namespace Game.Ui;

/// <summary>
/// The panel manager. It loads panels, keeps the stack of open ones, and locks their input.
/// Its events are raised inside its operations, and their listeners may call it again.
/// </summary>
/// <param name="autoEnterSinglePanel">Opens a panel that is the only one, so that its scene can run by itself.</param>
public sealed partial class UIMgr(bool autoEnterSinglePanel = true) : IDisposable
{
    private readonly List<UIPanel> _allPanels = [];
    private readonly List<UIPanel> _activePanels = [];

    public static UIMgr Current => ServiceManager.Resolve<UIMgr>();

    public event Action<UIPanel>? OnPanelEntered;

    public event Action<UIPanel>? OnPanelExited;

    /// <summary>Raised with the new value of <see cref="isCoveringWorld"/>.</summary>
    public event Action<bool>? OnCoveredChanged;

    public IReadOnlyList<UIPanel> AllPanels => _allPanels;

    /// <summary>The open panels, the topmost last.</summary>
    public IReadOnlyList<UIPanel> ActivePanels => _activePanels;

    /// <summary>Whether an open panel hides the world, which then need not be drawn.</summary>
    public bool isCoveringWorld { get; private set; }

    public void RegisterPanel(UIPanel panel)
    {
        _allPanels.Add(panel);
        _loadedFutures[panel.GetType()] = new LoadedPanelFuture(panel);
    }

    /// <summary>Forgets a destroyed panel. Raises no event; locks and covering update with the next open or close.</summary>
    public void UnregisterPanel(UIPanel panel)
    {
        _allPanels.Remove(panel);
        _activePanels.Remove(panel);
        _loadedFutures.Remove(panel.GetType());
    }

    public void OnPanelInitialized(UIPanel panel)
    {
        if (!autoEnterSinglePanel || _allPanels.Count != 1)
            return;

        panel.OnStandaloneRun();
        panel.Open();
    }

    public void ClosePanel<T>() where T : UIPanel => FindPanelIfExists<T>()?.Close();

    /// <summary>Finds the loaded panel of exactly this type. Loads nothing.</summary>
    public UIPanel? FindPanelIfExists(Type type)
    {
        foreach (var panel in _allPanels)
        {
            if (panel.GetType() == type)
                return panel;
        }
        return null;
    }

    /// <inheritdoc cref="FindPanelIfExists(Type)"/>
    public T? FindPanelIfExists<T>() where T : UIPanel => (T?)FindPanelIfExists(typeof(T));

    /// <summary>Finds a loaded panel of this type or a subclass.</summary>
    public UIPanel? FindPanelInstanceOf(Type type) => _allPanels.Find(type.IsInstanceOfType);

    /// <summary>Finds the topmost open panel of this type or a subclass.</summary>
    public T? HighestPanelOfType<T>() where T : class => _activePanels.FindLast(panel => panel is T) as T;

    public bool IsPanelOpen<T>() where T : UIPanel => FindPanelIfExists<T>() is { IsOpen: true };

    /// <summary>Whether the panel is open with no exclusive panel above it. Overlays such as the HUD do not count.</summary>
    public bool IsPanelHighestShown(UIPanel panel) =>
        panel.IsOpen && _activePanels.FindIndex(_activePanels.IndexOf(panel) + 1, above => above.ExclusiveToLayer) < 0;

    public bool IsWorldBlocked() => !IsAnyUILocked && _activePanels.Exists(panel => panel.BlockWorld);

    /// <summary>Offers the back key to the open panels from the top down, until one takes it.</summary>
    public void OnEscapeKeyPressed()
    {
        if (IsAnyUILocked || _isResting)
            return;

        foreach (var panel in FromTheTop())
        {
            if (panel.IsAlive() && panel.IsOpen && panel.OnEscapePressed())
                return;
        }
    }

    public void Dispose()
    {
        foreach (var panel in _allPanels.ToArray())
            panel.Owner.Destroy();
    }

    internal void OnPanelOpened(UIPanel panel)
    {
        if (!InsertInActivePanels(panel))
            return;

        if (panel.ExclusiveToLayer)
            Displace(_activePanels.Find(other => other != panel && other.layer == panel.layer && other.ExclusiveToLayer));

        var layers = UILayerConfig.Load();
        foreach (var above in FromTheTop().TakeWhile(other => other.layer > panel.layer))
        {
            if (layers.LayerForIndex(above.layer) is { CloseWhenLowerLayerPanelOpens: true })
                Displace(above);
        }

        UpdatePanelLockState();
        UpdateCoveringWorld();
        // Whoever heard of the others closing may have closed this one too.
        if (panel.IsOpen)
            Guard.Raise(OnPanelEntered, panel);
    }

    internal void OnPanelClosed(UIPanel panel)
    {
        if (_activePanels.Remove(panel))
        {
            UpdatePanelLockState();
            UpdateCoveringWorld();
        }
        Guard.Raise(OnPanelExited, panel);
    }

    private bool InsertInActivePanels(UIPanel panel)
    {
        if (_activePanels.Contains(panel))
            return false;

        var place = _activePanels.FindIndex(other =>
            other.layer > panel.layer || other.layer == panel.layer && (other.ExclusiveToLayer || !panel.ExclusiveToLayer));
        _activePanels.Insert(place < 0 ? _activePanels.Count : place, panel);
        return true;
    }

    /// <summary>Closes a panel to make room. It leaves the stack first, so that the world is never briefly uncovered.</summary>
    private void Displace(UIPanel? panel)
    {
        if (panel is not null && _activePanels.Remove(panel))
            panel.Close();
    }

    private void UpdateCoveringWorld()
    {
        var covered = _activePanels.Exists(panel => panel.CoversScreen);
        if (covered == isCoveringWorld)
            return;

        isCoveringWorld = covered;
        Guard.Raise(OnCoveredChanged, covered);
    }

    /// <summary>The open panels, topmost first. A copy, because callers may open and close panels while iterating.</summary>
    private UIPanel[] FromTheTop() => [.. Enumerable.Reverse(_activePanels)];
}
