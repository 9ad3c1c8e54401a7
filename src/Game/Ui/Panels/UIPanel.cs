using System.Collections;
using Engine.Drawing;
using Engine.Interaction;
using Engine.Tweening;
using Game.Audio;

namespace Game.Ui;

/// <summary>
/// Base class of every screen and popup. It sits on the root of a scene, whose direct children are active while it is open.
/// A subclass that overrides <see cref="OnCreated"/> or <see cref="OnDestroyed"/> calls the base.
/// </summary>
public abstract class UIPanel : UIEventReceiver, IChecked
{
    /// <summary>The distance between the sort orders of two layers.</summary>
    public const int LayerOffset = 100;

    /// <summary>Whoever still clicks after so many seconds has seen the panel, and means it.</summary>
    private const float LongestOversight = 5;

    /// <summary>How soon after its opening a panel that moves can be used. Each of four clicks a second must count.</summary>
    private const float ArrivalSeconds = 0.2f;

    private const float InvitationFadeSeconds = 0.2f;

    [Authored] public Guid LayerId;
    [Authored] public bool BlockWorld = true;

    /// <summary>Whether opening this panel closes the other exclusive panel of its layer.</summary>
    [Authored] public bool ExclusiveToLayer = true;

    /// <summary>Whether the panel hides the world completely, so that the world need not be drawn.</summary>
    [Authored] public bool CoversScreen = true;

    /// <summary>The button that calls <see cref="OnCloseClicked"/>. It needs no wiring in the subclass.</summary>
    [Authored] public Button? closeButton;

    /// <summary>
    /// The button that the back key presses; by default the <see cref="closeButton"/>.
    /// With neither, the key goes to the panel below.
    /// </summary>
    [Authored] public Button? EscapeButton;

    /// <summary>Whether input waits for the panel's arrival, and hiding for the closing animation.</summary>
    [Authored] public bool waitForInteractable;

    /// <summary>
    /// The seconds after the opening in which no click does anything, on the panel or through it, and neither does the back key.
    /// That is for one which comes by itself, in the middle of something that the player clicks fast.
    /// </summary>
    [Authored] public float SecondsToSee;

    /// <summary>
    /// Whether clicks that simply go on from before the opening do nothing for longer, until the player pauses. That is for a scene
    /// of the story, where each would pass over a line.
    /// </summary>
    [Authored] public bool WaitsForPause;

    /// <summary>Buttons that appear only when <see cref="SecondsToSee"/> are over, since before that no click counts.</summary>
    [Authored] public CanvasGroup[] Invitations = [];

    [Authored] public NotchSizer.NotchBehavior notchBehavior;
    [Authored] public CanvasGroup canvasGroup = null!;
    [Authored] public Canvas? canvas;

    /// <summary>The change to the audio mix while the panel is open.</summary>
    [Authored] public AudioGroupMixBlendTransition audioMixBlend = new();

    private UIAnimator? _animator;
    private bool _locked, _isInTransit, _isBlended, _isBeingSeen;

    /// <summary>The widget of this panel, if any, that had the keyboard's focus when the panel was locked.</summary>
    private IFocusable? _focusBeforeLock;

    /// <summary>Runs until the panel can be used.</summary>
    private Routine? _untilReady;

    private Subscriptions? _whileOpen;

    public event Action<UIPanel>? OnInitialized;

    public event Action? Opened;

    /// <summary>Raised when the panel starts closing, before its exit animation.</summary>
    public event Action? Closed;

    /// <summary>Sets an <see cref="audioMixBlend"/> from a blend alone, so that a style can give one.</summary>
    [Authored]
    private MixerBlend? Blend
    {
        get => audioMixBlend.enabled ? audioMixBlend.mixerBlend : null;
        set => (audioMixBlend.enabled, audioMixBlend.mixerBlend) = (value is not null, value);
    }

    /// <summary>The index of its layer in the <see cref="UILayerConfig"/>.</summary>
    public int layer { get; private set; }

    public bool isInitialized { get; private set; }

    public bool IsOpen { get; private set; }

    public bool IsClosed => !IsOpen;

    /// <summary>Whether the panel is open and its opening animation has ended.</summary>
    public bool HasArrived => IsOpen && !_isInTransit;

    /// <summary>Whether its layer decides the sort order of its canvas.</summary>
    public virtual bool ForceSortOrder => true;

    /// <summary>Whether the panels below it are locked while it is open.</summary>
    public virtual bool LocksLowerLayers => false;

    protected UIMgr uiMgr { get; private set; } = null!;

    /// <summary>
    /// Whether the panel can be used, apart from any lock. One that moves is ready before it <see cref="HasArrived"/>; one that has
    /// <see cref="SecondsToSee"/>, perhaps long after.
    /// </summary>
    protected bool IsReady { get; private set; }

    /// <summary>Subscriptions that end when the panel closes or is destroyed. Add to them in <see cref="OnOpen"/>.</summary>
    protected Subscriptions WhileOpen => _whileOpen ??= WhileAlive.Nested();

    /// <summary>The widget that gets the keyboard focus when the panel becomes usable.</summary>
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
        if (NoteSwitch())
            _animator?.StateMachine?.SkipToEnd();
        if (waitForInteractable && _animator is not null)
            BeReadyIn(ArrivalSeconds);
        canvas?.Enabled = true;
        // Already while it arrives, so that no click hits what it covers.
        canvasGroup.BlocksPointer = true;
        ApplyMixBlend(true);
        if (SecondsToSee > 0)
            LetBeSeen(SecondsToSee);
        OnOpen();
        Guard.Raise(Opened, this);
        CompleteUnlessMoving();
    }

    public void Close()
    {
        if (IsClosed)
            return;

        (IsOpen, _isInTransit) = (false, true);
        _whileOpen?.Clear();
        RelayEvent(UIEventType.Close);
        // It goes with the next frame, since the panel that takes its place shows only then.
        if (NoteSwitch())
            _animator?.StateMachine?.EndWithNextUpdate();
        ApplyMixBlend(false);

        // While it fades, a click is for what can be seen behind it.
        canvasGroup.BlocksPointer = false;
        _untilReady?.Stop();
        _isBeingSeen = false;
        SetReady(false);
        uiMgr.OnPanelClosed(this);
        OnClose();
        Guard.Raise(Closed, this);
        CompleteUnlessMoving();
    }

    public override void ProcessRelay(UIEventType type, float delay = 0, bool begin = true)
    {
        // A relay with a delay drops what comes meanwhile, such as the closing of a panel that has just been opened.
        var isMeant = IsOpen == (type == UIEventType.Open);
        if (begin && !isMeant)
            RelayEvent(IsOpen ? UIEventType.Open : UIEventType.Close);

        // The end of any other motion than the one it waits for means nothing to it.
        if (waitForInteractable && !begin && isMeant)
            Complete();
    }

    /// <summary>
    /// Maps the end of an animator's state to open or close: the unnamed rest state means open. Beginnings are ignored, since an
    /// open panel may play other looks.
    /// </summary>
    public override void ProcessCustomRelay(string? name, float delay = 0, bool begin = true, bool playForwards = true)
    {
        if (!begin)
            ProcessRelay(string.IsNullOrEmpty(name) ? UIEventType.Open : UIEventType.Close, delay, begin);
    }

    /// <returns>Whether it has taken the back key.</returns>
    public virtual bool OnEscapePressed()
    {
        if (_isBeingSeen)
            return true;

        // The button's own switch counts, not the group's: a panel that is still arriving can be sent away too.
        if (_locked || EscapeButton is not { IsRunning: true, Interactable: true })
            return false;

        EscapeButton.Clicked.Raise();
        return true;
    }

    /// <summary>Fills the panel with sample data before a tool or a test opens it directly.</summary>
    public virtual void OnStandaloneRun() { }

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
        var focus = Runtime.Focus.Current;
        var hasFocus = focus?.Owner.IsWithin(Owner) is true;
        if (locked)
            _focusBeforeLock = hasFocus ? focus : null;
        RefreshInteractable();

        // The player goes on from where they were before the lock. If the sign of waiting has covered that, nobody has the focus.
        if (!hasFocus)
            SelectFirst(focus is null ? _focusBeforeLock : null);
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

        applyNotchBehavior();
        EscapeButton ??= closeButton;
        closeButton?.Clicked.Add(OnCloseClicked);
        uiMgr.RegisterPanel(this);
        if (Owner.Children.Any(child => child.ActiveSelf))
            StartRoutine(InitializeOnceChildrenHaveRun());
        else
            Initialize();
    }

    protected virtual void applyNotchBehavior()
    {
        if (notchBehavior != NotchSizer.NotchBehavior.Off && NotchSizer.IsNotchDevice())
            NotchSizer.AddToOrGetNotchSizer(Owner)?.notchBehavior = notchBehavior;
    }

    protected override void OnDestroyed()
    {
        ApplyMixBlend(false);
        uiMgr?.UnregisterPanel(this);
    }

    protected virtual void OnOpen() { }

    /// <summary>Handles the <see cref="closeButton"/>.</summary>
    protected virtual void OnCloseClicked() => Close();

    /// <summary>Called when the panel starts closing, before its exit animation.</summary>
    protected virtual void OnClose() { }

    /// <summary>Called after the exit animation, when the children are inactive.</summary>
    protected virtual void OnExitComplete() { }

    protected virtual void OnInteractableChanged() { }

    /// <summary>Closes the panel, then calls the answer, which may open it again.</summary>
    protected void CloseWith(Action? answer)
    {
        Close();
        answer?.Invoke();
    }

    /// <summary>Opens another panel in the place of this one.</summary>
    protected void GiveWayTo<T>() where T : UIPanel
    {
        uiMgr.GotoPanel<T>();
        Close();
    }

    /// <summary>Lets the panel catch all clicks and heed none for so many seconds, as after the opening.</summary>
    protected void LetBeSeen(float seconds)
    {
        _isBeingSeen = true;
        foreach (var invitation in Invitations)
        {
            Tween.StopAll(invitation);
            invitation.Alpha = 0;
        }
        BeReadyIn(seconds);
    }

    /// <summary>Adds or removes the audio blend, at most once each, because panels share their blends.</summary>
    /// <param name="seconds">How long that takes; by default as long as the blend's transition says.</param>
    protected void ApplyMixBlend(bool add, float? seconds = null)
    {
        if (add == _isBlended || !audioMixBlend.enabled || ServiceManager.Find<AudioManager>() is not { } audio)
            return;

        _isBlended = add;
        audio.audioGroupManager.ApplyBlend(audioMixBlend.mixerBlend, add, seconds ?? audioMixBlend.fadeInTime);
    }

    /// <summary>
    /// Notes that the panel opens or closes, unless it leaves the world usable: coins beside the building are no change of screen.
    /// </summary>
    /// <returns>Whether it has to do so at once, without a fade.</returns>
    private bool NoteSwitch() => waitForInteractable && BlockWorld && uiMgr.NoteSwitch();

    /// <summary>Keeps the panel from being used for so long.</summary>
    private void BeReadyIn(float seconds)
    {
        SetReady(false);
        _untilReady?.Stop();
        _untilReady = StartRoutine(Await(Time.RealSinceStart));

        IEnumerator Await(double start)
        {
            yield return Wait.RealSeconds(seconds);
            if (_isBeingSeen && WaitsForPause)
                yield return Wait.Until(() => !(Input.ClickingSince < start) || Time.RealSinceStart - start >= LongestOversight);

            if (_isBeingSeen)
                Array.ForEach(Invitations, invitation => invitation.FadeTo(1, InvitationFadeSeconds).InRealTime());
            _isBeingSeen = false;
            SetReady(true);
        }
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
    /// Ends the transition at once unless an animation is running, since only a running animation reports its end.
    /// </summary>
    private void CompleteUnlessMoving()
    {
        var isMoving = _animator is { StateMachine: not null }
            && (_animator.IsRunning || _animator.inDelay || uiEventRelay!.InDelay);
        if (!waitForInteractable || !isMoving)
            Complete();
    }

    /// <summary>
    /// Ends the transition according to the current state: a listener may have closed or reopened the panel meanwhile.
    /// </summary>
    private void Complete()
    {
        if (!_isInTransit)
            return;

        _isInTransit = false;
        if (IsOpen)
        {
            SetReady(_untilReady is not { IsDone: false });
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

    private void SetReady(bool isReady)
    {
        if (isReady == IsReady)
            return;

        IsReady = isReady;
        _focusBeforeLock = null;
        RefreshInteractable();
        SelectFirst();
    }

    private void RefreshInteractable()
    {
        canvasGroup.Interactable = IsReady && !_locked;
        OnInteractableChanged();
    }

    /// <param name="before">Gets the focus in place of the <see cref="FirstFocus"/>, if it can.</param>
    private void SelectFirst(IFocusable? before = null)
    {
        if (FirstFocus is { CanTakeFocus: true } first)
            Runtime.Focus.Current = before is { CanTakeFocus: true } ? before : first;
    }
}
