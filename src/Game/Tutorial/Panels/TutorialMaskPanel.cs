using Engine.Drawing;
using Game.Online.GameServer.Tutorial;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>
/// Darkens the screen and takes the pointer, except in a hole that follows one target. It is made of four rectangles around
/// that hole. While the target is gone or covered, the mask stands aside, since the player could not get out of it.
/// </summary>
public sealed class TutorialMaskPanel : UIPanel
{
    private const float TimeBetweenMaskChecks = 0.05f;

    private static readonly Color[] DebugColors =
        [new(1, 0, 0, 0.5f), new(0, 0, 1, 0.5f), new(1, 1, 0, 0.5f), new(0, 1, 0, 0.5f)];

    /// <summary>Holds the four, and fills the screen.</summary>
    [Authored(Required = true)] public SceneObject pieces = null!;

    [Authored(Required = true)] public Transform topLeft = null!;
    [Authored(Required = true)] public Transform topRight = null!;
    [Authored(Required = true)] public Transform bottomLeft = null!;
    [Authored(Required = true)] public Transform bottomRight = null!;

    /// <summary>Is laid over the hole, to round its corners.</summary>
    [Authored(Required = true)] public Transform frame = null!;

    private readonly Vector2[] _targetCorners = new Vector2[4];
    private readonly Color[] _defaultColors = new Color[4];
    private TutorialManager? _tutorials;
    private ParsedTutorialRef? _targetId;
    private SceneObject? _target;
    private bool _disableTargetScrolling;
    private (ScrollView View, bool Horizontal, bool Vertical)? _frozen;
    private Rect _lastHole;
    private float _sinceMaskCheck;

    /// <summary>Raised with the corners of the hole on the screen: bottom left, top left, top right, bottom right.</summary>
    public event Action<Vector2[]>? OnMaskUpdated;

    /// <summary>Raised with the reference of each new target, or null for the whole screen.</summary>
    public event Action<string?>? TutorialStarted;

    public static TutorialMaskPanel? IfLoaded => ServiceManager.Find<UIMgr>()?.FindPanelIfExists<TutorialMaskPanel>();

    public bool IsMaskAllOn { get; private set; }

    /// <summary>Whether the pieces are tinted for developers.</summary>
    public bool visible { get; private set; }

    /// <param name="newTargetId">Null or empty masks the whole screen. A target that is not there yet is looked for.</param>
    /// <param name="disableTargetScrolling">Freezes the scroll view that holds the target.</param>
    public void SetTarget(string? newTargetId, bool disableTargetScrolling)
    {
        Reset();
        _disableTargetScrolling = disableTargetScrolling;
        IsMaskAllOn = string.IsNullOrEmpty(newTargetId);
        _targetId = IsMaskAllOn ? null : new ParsedTutorialRef(newTargetId!);
        UpdateMask();
        Guard.Raise(TutorialStarted, IsMaskAllOn ? null : newTargetId, this);
    }

    public void Reset()
    {
        ReenableTargetScrollRect();
        _targetId = null;
        _target = null;
        IsMaskAllOn = _disableTargetScrolling = pieces.ActiveSelf = false;
    }

    public bool ToggleDebugVisibility()
    {
        visible = !visible;
        SetDebugVisibility(topLeft, 0);
        SetDebugVisibility(bottomLeft, 1);
        SetDebugVisibility(bottomRight, 2);
        SetDebugVisibility(topRight, 3);
        return visible;
    }

    public override bool OnEscapePressed() => pieces.ActiveSelf;

    protected override void OnCreated()
    {
        base.OnCreated();
        _tutorials = TutorialManager.IfRegistered;
        ServiceManager.ProvideWithDefaultContainer(this);
    }

    protected override void OnClose() => Reset();

    // After tweens and scrolling, so that the hole is where the target is drawn in this frame.
    protected override void OnLateFrame()
    {
        if (IsOpen)
            UpdateMask();
    }

    private void UpdateMask()
    {
        if (IsMaskAllOn)
        {
            MaskAll();
            return;
        }

        if (!_target.IsAlive())
            TryAcquireTarget();
        if (_target is not null && uiMgr.IsUncovered(_target))
            CheckForMaskUpdate(_target.Transform.WorldRect);
        else
            pieces.ActiveSelf = false;
    }

    private void MaskAll() => LayOut(hole: new Rect(Transform.Size, Vector2.Zero));

    private void SetDebugVisibility(Transform piece, int index)
    {
        var graphic = piece.Owner.Get<Graphic>()!;
        if (visible)
            _defaultColors[index] = graphic.Color;
        graphic.Color = (visible ? DebugColors : _defaultColors)[index];
    }

    private void TryAcquireTarget()
    {
        _target = _targetId is { } reference ? _tutorials?.GetTutorialObject(reference) : null;
        _sinceMaskCheck = TimeBetweenMaskChecks;
        if (_disableTargetScrolling)
            DisableTargetScrollRect();
    }

    private void DisableTargetScrollRect()
    {
        if (_target?.GetInParents<ScrollView>() is not { } view)
            return;

        ReenableTargetScrollRect();
        _frozen = (view, view.Horizontal, view.Vertical);
        view.StopMovement();
        view.Horizontal = view.Vertical = false;
    }

    private void ReenableTargetScrollRect()
    {
        if (_frozen is var (view, horizontal, vertical))
            (view.Horizontal, view.Vertical) = (horizontal, vertical);
        _frozen = null;
    }

    private void CheckForMaskUpdate(Rect hole)
    {
        LayOut(Rect.FromCorners(FromBottomLeft(hole.Min), FromBottomLeft(hole.Max)));
        _sinceMaskCheck += Time.Delta;
        if (hole == _lastHole && _sinceMaskCheck < TimeBetweenMaskChecks)
            return;

        _lastHole = hole;
        _sinceMaskCheck = 0;
        _targetCorners[0] = hole.Min;
        _targetCorners[1] = new Vector2(hole.Min.X, hole.Max.Y);
        _targetCorners[2] = hole.Max;
        _targetCorners[3] = new Vector2(hole.Max.X, hole.Min.Y);
        Guard.Raise(OnMaskUpdated, _targetCorners, this);
    }

    /// <summary>Converts a point to canvas units within the screen. Whole pixels let the pieces meet without a seam.</summary>
    private Vector2 FromBottomLeft(Vector2 onScreen) =>
        Vector2.Clamp(Transform.ToLocal(Vector2.Round(onScreen)) - Transform.Rect.Min, Vector2.Zero, Transform.Size);

    /// <summary>
    /// Each piece runs from its corner of the screen along one side of the hole, like the sails of a windmill.
    /// </summary>
    private void LayOut(Rect hole)
    {
        var (min, max) = (hole.Min, hole.Max);
        var screen = Transform.Size;
        bottomLeft.SetOffsets(Vector2.Zero, new Vector2(min.X, max.Y));
        topLeft.SetOffsets(new Vector2(0, max.Y), new Vector2(max.X, screen.Y));
        topRight.SetOffsets(new Vector2(max.X, min.Y), screen);
        bottomRight.SetOffsets(new Vector2(min.X, 0), new Vector2(screen.X, min.Y));
        frame.SetOffsets(min, max);
        frame.Owner.ActiveSelf = !hole.IsEmpty;
        pieces.ActiveSelf = true;
    }
}
