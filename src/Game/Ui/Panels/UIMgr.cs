namespace Game.Ui;

/// <summary>
/// The panel manager: which panels exist, which are open and in what order, and whether they may be used.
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

    /// <summary>With the new value of <see cref="isCoveringWorld"/>.</summary>
    public event Action<bool>? OnCoveredChanged;

    public IReadOnlyList<UIPanel> AllPanels => _allPanels;

    /// <summary>Those that are open, the topmost last.</summary>
    public IReadOnlyList<UIPanel> ActivePanels => _activePanels;

    /// <summary>An open panel hides the world, which then need not be drawn.</summary>
    public bool isCoveringWorld { get; private set; }

    public void RegisterPanel(UIPanel panel)
    {
        _allPanels.Add(panel);
        _loadedFutures[panel.GetType()] = new LoadedPanelFuture(panel);
    }

    /// <summary>Raises no event, and leaves locks and covering as they are until the next panel opens or closes.</summary>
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

    /// <summary>Of exactly this type. Nothing is loaded.</summary>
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

    /// <summary>Of this type or a subclass.</summary>
    public UIPanel? FindPanelInstanceOf(Type type) => _allPanels.Find(type.IsInstanceOfType);

    /// <summary>Among the open ones; subclasses count.</summary>
    public T? HighestPanelOfType<T>() where T : class => _activePanels.FindLast(panel => panel is T) as T;

    public bool IsPanelOpen<T>() where T : UIPanel => FindPanelIfExists<T>() is { IsOpen: true };

    /// <summary>Open, with no exclusive panel above it. Overlays such as the head-up display do not count.</summary>
    public bool IsPanelHighestShown(UIPanel panel) =>
        panel.IsOpen && _activePanels.FindIndex(_activePanels.IndexOf(panel) + 1, above => above.ExclusiveToLayer) < 0;

    public bool IsWorldBlocked() => !IsAnyUILocked && _activePanels.Exists(panel => panel.BlockWorld);

    /// <summary>Offers the back key to the open panels from the top down, until one takes it.</summary>
    public void OnEscapeKeyPressed()
    {
        if (IsAnyUILocked)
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

    /// <summary>Taken off the stack first, so that its closing does not uncover the world for an instant.</summary>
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

    /// <summary>A copy, since what the panels are told may open and close others.</summary>
    private UIPanel[] FromTheTop() => [.. Enumerable.Reverse(_activePanels)];
}
