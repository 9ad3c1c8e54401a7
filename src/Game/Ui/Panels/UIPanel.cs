using System.Collections;
using Engine.Drawing;
using Game.Audio;

namespace Game.Ui;

/// <summary>
/// Base class of every screen and popup: the root of a scene, whose direct children are active while it shows.
/// A subclass that overrides <see cref="OnCreated"/> or <see cref="OnDestroyed"/> calls the base.
/// </summary>
public abstract class UIPanel : UIEventReceiver, IChecked
{
    /// <summary>The distance between the sort orders of two layers.</summary>
    public const int LayerOffset = 100;

    private UIAnimator? _animator;
    private bool _interactable, _locked, _isInTransit, _isBlended;

    public event Action<UIPanel>? OnInitialized;

    public event Action? Opened;

    /// <summary>As it begins to leave.</summary>
    public event Action? Closed;

    [Authored] public Guid LayerId { get; set; }

    [Authored] public bool BlockWorld { get; set; } = true;

    /// <summary>Of such panels, only one is open on a layer.</summary>
    [Authored] public bool ExclusiveToLayer { get; set; } = true;

    /// <summary>Nothing of the world can be seen behind it.</summary>
    [Authored] public bool CoversScreen { get; set; } = true;

    /// <summary>What the back key presses. Without one, the key goes to the panel below.</summary>
    [Authored] public Button? EscapeButton { get; set; }

    /// <summary>It can be used only once it has arrived, and stays to be seen until it has left.</summary>
    [Authored] public bool waitForInteractable { get; set; }

    [Authored] public CanvasGroup canvasGroup { get; set; } = null!;

    [Authored] public Canvas? canvas { get; set; }

    /// <summary>Short for an <see cref="audioMixBlend"/> with only a blend in it, so that a style can give one.</summary>
    [Authored]
    private MixerBlend? Blend
    {
        get => audioMixBlend.enabled ? audioMixBlend.mixerBlend : null;
        set => (audioMixBlend.enabled, audioMixBlend.mixerBlend) = (value is not null, value);
    }

    /// <summary>What it does to the sound while it is open.</summary>
    [Authored] public AudioGroupMixBlendTransition audioMixBlend { get; set; } = new();

    /// <summary>Its index in the <see cref="UILayerConfig"/>.</summary>
    public int layer { get; private set; }

    public bool isInitialized { get; private set; }

    public bool IsOpen { get; private set; }

    public bool IsClosed => !IsOpen;

    /// <summary>It is open, and the motion that brought it is over.</summary>
    public bool HasArrived => IsOpen && !_isInTransit;

    /// <summary>Whether its layer decides the sort order of its canvas.</summary>
    public virtual bool ForceSortOrder => true;

    /// <summary>While it is open, no panel below it can be used.</summary>
    public virtual bool LocksLowerLayers => false;

    protected UIMgr uiMgr { get; private set; } = null!;

    /// <summary>Where the keyboard starts, so that Enter is the way on.</summary>
    protected virtual Selectable? FirstFocus => null;

    public void Open()
    {
        if (IsOpen)
            return;

        (IsOpen, _isInTransit) = (true, true);
        uiMgr.OnPanelOpened(this);
        // One of the manager's listeners may have closed it again.
        if (IsClosed)
            return;

        ActivateChildren(true);
        RelayEvent(UIEventType.Open);
        canvas?.Enabled = true;
        ApplyMixBlend(true);
        OnOpen();
        Guard.Raise(Opened, this);
        CompleteUnlessMoving();
    }

    public void Close()
    {
        if (IsClosed)
            return;

        (IsOpen, _isInTransit) = (false, true);
        RelayEvent(UIEventType.Close);
        ApplyMixBlend(false);
        SetInteractable(false);
        uiMgr.OnPanelClosed(this);
        OnClose();
        Guard.Raise(Closed, this);
        CompleteUnlessMoving();
    }

    public override void ProcessRelay(UIEventType type, float delay = 0, bool begin = true)
    {
        // The end of any other motion than the one it waits for means nothing to it.
        if (waitForInteractable && !begin && IsOpen == (type == UIEventType.Open))
            Complete();
    }

    /// <summary>An animator reports the state that it has reached, and its rest has no name.</summary>
    public override void ProcessCustomRelay(string? name, float delay = 0, bool begin = true, bool playForwards = true) =>
        ProcessRelay(string.IsNullOrEmpty(name) ? UIEventType.Open : UIEventType.Close, delay, begin);

    /// <returns>Whether it has taken the back key.</returns>
    public virtual bool OnEscapePressed()
    {
        // The button's own switch counts, not the group's: a panel that is still arriving can be sent away too.
        if (_locked || EscapeButton is not { IsRunning: true, Interactable: true })
            return false;

        EscapeButton.Clicked.Raise();
        return true;
    }

    /// <summary>It is about to be opened with no game around it: the place to fill it with a sample.</summary>
    public virtual void OnStandaloneRun()
    {
    }

    void IChecked.Check()
    {
        if ((canvasGroup ?? Owner.Get<CanvasGroup>()) is null || ForceSortOrder && (canvas ?? Owner.Get<Canvas>()) is null)
            throw new FormatException("A panel needs a Canvas and a CanvasGroup: start from the template \"kit/panel\".");
    }

    internal void SetLocked(bool locked)
    {
        if (locked == _locked)
            return;

        _locked = locked;
        RefreshInteractable();
    }

    protected override void OnCreated()
    {
        uiMgr = UIMgr.Current;
        layer = UILayerConfig.Load().IndexForId(LayerId, returnDefaultIndex: true);
        base.OnCreated();

        canvasGroup ??= Owner.GetOrAdd<CanvasGroup>();
        canvas ??= Owner.Get<Canvas>();
        (canvasGroup.Interactable, canvasGroup.BlocksPointer) = (false, false);
        _animator = uiEventRelay is null ? null : Owner.Get<UIAnimator>();
        _animator?.Play(UIAnimator.ExitState, instant: true);
        if (ForceSortOrder && canvas is not null)
            (canvas.Enabled, canvas.SortOrder) = (false, (layer + 1) * LayerOffset);

        uiMgr.RegisterPanel(this);
        if (Owner.Children.Any(child => child.ActiveSelf))
            StartRoutine(InitializeOnceChildrenHaveRun());
        else
            Initialize();
    }

    protected override void OnDestroyed()
    {
        ApplyMixBlend(false);
        uiMgr?.UnregisterPanel(this);
    }

    protected virtual void OnOpen()
    {
    }

    /// <summary>As it begins to leave.</summary>
    protected virtual void OnClose()
    {
    }

    /// <summary>It has left, and its children are inactive.</summary>
    protected virtual void OnExitComplete()
    {
    }

    protected virtual void OnInteractableChanged()
    {
    }

    /// <summary>The answer is taken before the panel closes: whoever hears of that may already ask the next question.</summary>
    protected void CloseWith(Action? answer)
    {
        Close();
        answer?.Invoke();
    }

    private IEnumerator InitializeOnceChildrenHaveRun()
    {
        yield return Yielders.EndOfFrame;
        yield return Yielders.EndOfFrame;
        Initialize();
        ActivateChildren(IsOpen);
    }

    private void Initialize()
    {
        isInitialized = true;
        uiMgr.OnPanelInitialized(this);
        Guard.Raise(OnInitialized, this, this);
    }

    /// <summary>
    /// Only a motion that has really begun reports its end. One that is missing, or takes no time, is not waited for.
    /// </summary>
    private void CompleteUnlessMoving()
    {
        var isMoving = _animator is { StateMachine: not null }
            && (_animator.IsRunning || _animator.inDelay || uiEventRelay!.InDelay);
        if (!waitForInteractable || !isMoving)
            Complete();
    }

    /// <summary>
    /// Goes by what is true now: a hook or a listener may have turned an opening into a closing, or the reverse.
    /// </summary>
    private void Complete()
    {
        if (!_isInTransit)
            return;

        _isInTransit = false;
        canvasGroup.BlocksPointer = IsOpen;
        if (IsOpen)
        {
            SetInteractable(true);
            return;
        }

        ActivateChildren(false);
        canvas?.Enabled = false;
        OnExitComplete();
    }

    private void ActivateChildren(bool active)
    {
        if (isInitialized)
            Transform.SetActiveAllChildren(active);
    }

    /// <summary>Panels share their blends, so each must take back no more than it has added.</summary>
    private void ApplyMixBlend(bool add)
    {
        if (add == _isBlended || !audioMixBlend.enabled || ServiceManager.Find<AudioManager>() is not { } audio)
            return;

        _isBlended = add;
        audio.audioGroupManager.ApplyBlend(audioMixBlend.mixerBlend, add, audioMixBlend.fadeInTime);
    }

    private void SetInteractable(bool interactable)
    {
        if (interactable == _interactable)
            return;

        _interactable = interactable;
        RefreshInteractable();
    }

    private void RefreshInteractable()
    {
        canvasGroup.Interactable = _interactable && !_locked;
        OnInteractableChanged();
        if (FirstFocus is { CanTakeFocus: true } first)
            first.Select();
    }
}
