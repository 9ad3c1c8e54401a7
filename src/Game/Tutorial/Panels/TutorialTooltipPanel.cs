using Engine.Animation;
using Engine.Drawing;
using Engine.Interaction;
using Game.Audio;
using Game.Online.GameServer.Tutorial;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>
/// The bubble of a tutorial. A modal one waits to be dismissed; a modeless one goes when its command ends. Neither takes clicks
/// from the game around it, lies over what it is about, or is drawn while that is covered. Open it through <see cref="Build"/>.
/// </summary>
public partial class TutorialTooltipPanel : UIPanel
{
    /// <summary>How long a modal bubble shows before a click anywhere dismisses it: enough to read the longest hint.</summary>
    private const float SecondsToRead = 8;

    [Authored(Required = true)] public CanvasGroup tooltipGroup = null!;
    [Authored(Required = true)] public Transform tooltipRect = null!;
    [Authored(Required = true)] public Text tooltipHeader = null!;
    [Authored(Required = true)] public Text tooltipBody = null!;

    [Authored(Required = true)] public CanvasGroup modalGroup = null!;
    [Authored(Required = true)] public Transform modalRect = null!;
    [Authored(Required = true)] public Text modalHeader = null!;
    [Authored(Required = true)] public Text modalBody = null!;
    [Authored(Required = true)] public SceneObject continueObject = null!;
    [Authored(Required = true)] public Button continueButton = null!;
    [Authored(Required = true)] public Text continueButtonTxt = null!;

    /// <summary>Sends a modeless bubble away. The highlights stay until its command completes.</summary>
    [Authored] public Button? closeBtn;

    /// <summary>Covers the screen behind a modal bubble that has a mask, so that a click anywhere dismisses it.</summary>
    [Authored] public SceneObject? backgroundBlocker;
    [Authored] public Button? backgroundButton;

    /// <summary>The distance of a bubble from the edge of the screen that it is placed at.</summary>
    [Authored] public Vector2 padding;

    /// <summary>Is added to targets that have no highlight of their own.</summary>
    [Authored] public SceneObject? highlightPrefab;

    /// <summary>Brings a bubble in. It runs in real time, because a tutorial may have paused the game.</summary>
    [Authored] public ClipPlayer? arrival;

    [Authored] public SoundFX? arrivalSound;

    private TutorialManager? _tutorials;
    private Action? _onContinue;
    private Vector2 _tooltipPosition;
    private ParsedTutorialRef? _subject;
    private AbstractVirtualList? _listOfSubject;
    private UIPanel? _screenOfOrigin;
    private bool _isModal;
    private float _secondsSeen;

    public static TutorialTooltipPanel? IfLoaded =>
        ServiceManager.Find<UIMgr>()?.FindPanelInstanceOf(typeof(TutorialTooltipPanel)) as TutorialTooltipPanel;

    private bool IsModalShown => modalGroup.Alpha > 0;

    /// <summary>The topmost panel that covers the building. Null in the building itself.</summary>
    private UIPanel? Screen => uiMgr.ActivePanels.LastOrDefault(panel => panel.CoversScreen);

    /// <summary>
    /// Whether what it is about is still there: what it marks, or else the screen on which it came. In a recycling list, what is
    /// scrolled out of sight has no view, but comes back.
    /// </summary>
    private bool IsInPlace =>
        _subject is null ? Screen == _screenOfOrigin : (_listOfSubject?.Owner ?? Subject) is { IsActive: true };

    /// <summary>
    /// Whether a modal bubble has to go: with what it is about, or with a click on itself or on what it marks. Other clicks are for
    /// the game, and dismiss it only after <see cref="SecondsToRead"/>, since a busy player may not have read it yet.
    /// </summary>
    private bool IsDismissed => !IsInPlace || IsModalShown && Input.WasPointerReleased && (_secondsSeen >= SecondsToRead
        || modalRect.Contains(Input.PressPosition) || Subject?.Transform.Contains(Input.PressPosition) is true);

    private SceneObject? Subject => _subject is { } reference ? _tutorials?.GetTutorialObject(reference) : null;

    protected override Selectable? FirstFocus => _isModal ? continueButton : null;

    public virtual Builder Build() => new(this);

    public override bool OnEscapePressed()
    {
        if (!IsModalShown)
            return false;

        OnContinue();
        return true;
    }

    public override void OnStandaloneRun() =>
        Build().AsModal().HeaderText("Varrow").BodyText(LanguageManager.Get("DialogueSample")).Position(new(0.5f)).Show();

    protected override void OnCreated()
    {
        base.OnCreated();
        _tutorials = TutorialManager.IfRegistered;
        continueButton.Clicked.Add(OnContinue);
        closeBtn?.Clicked.Add(OnContinue);
        backgroundButton?.Clicked.Add(OnContinue);
    }

    protected override void OnOpen()
    {
        _secondsSeen = 0;
        arrival?.Play();
        arrivalSound?.PlayOnce();
    }

    protected override void OnLateFrame()
    {
        if (!IsOpen)
            return;

        if (IsModalShown)
            _secondsSeen += Math.Min(Time.UnscaledDelta, Time.LongestFrame);
        if (_isModal && IsDismissed)
            OnContinue();
        else
            SetLocation();
    }

    private static float Inwards(float coordinate) => coordinate >= 1 ? -1 : coordinate <= 0 ? 1 : 0;

    private void OnContinue() => CloseWith(Once.Take(ref _onContinue));

    private void SetLocation()
    {
        var subject = Subject;
        var isRelevant = _subject is null || subject is not null && uiMgr.IsUncovered(subject);
        tooltipGroup.SetVisible(!_isModal && isRelevant);
        modalGroup.SetVisible(_isModal && isRelevant);

        var bubble = _isModal ? modalRect : tooltipRect;
        var position = _tooltipPosition;

        // A taller window shows more floors. A bubble in the upper half stays over the office, or it would hide the first machine.
        if (position.Y > 0.5f)
            position.Y = 1 - (1 - position.Y) * Math.Min(1, Canvas.ReferenceScreen.Y / Transform.Size.Y);

        if (subject?.Transform.WorldRect is { } taken && AreaAt(position, bubble.Size).Overlaps(taken))
            position.Y = taken.Center.Y > Transform.WorldRect.Center.Y ? 0 : 1;

        bubble.AnchorMin = bubble.AnchorMax = bubble.Pivot = position;
        bubble.Position = OffsetAt(position);
    }

    private Vector2 OffsetAt(Vector2 position) => padding * new Vector2(Inwards(position.X), Inwards(position.Y));

    /// <summary>Where on the screen a bubble of this size would be.</summary>
    private Rect AreaAt(Vector2 position, Vector2 size)
    {
        var corner = Transform.Rect.Min + (Transform.Size - size) * position + OffsetAt(position);
        return new Rect(corner, size).Transformed(Transform.LocalToWorld);
    }
}
