using Engine.Authoring;
using Engine.Hosting;
using Engine.Interaction;

namespace Engine.Widgets;

/// <summary>
/// Moves its content within that one's parent, the viewport, by drag, wheel and keys. Code may move the content as well, by its
/// transform. To cut it off, the viewport needs a mask; to be dragged by its gaps, a graphic, which may be clear.
/// </summary>
public class ScrollView : Component, IDragHandler, IWheelHandler, IKeyHandler, IRevealer
{
    // A press on content that is faster than this only stops it.
    private const float CatchSpeed = 200;
    private const float TopSpeed = 9000;

    // A fling has the speed of about the last so many seconds of the drag.
    private const float DragMemory = 0.04f;
    private const float RevealMargin = 24;
    private const float PageShare = 0.85f;

    // On a longer glide, what rushes past would flash.
    private const float LastStretch = 200;

    private readonly ScrollMotion[] _motions = [new(), new()];
    private (Vector2 Position, Vector2 Size, Vector2 ViewSize) _seen;
    private Vector2 _dragged;

    /// <summary>When the drag began or was last measured.</summary>
    private double _measuredAt;

    public ScrollView() => ValueChanged = new Signal<Vector2>(this);

    /// <summary>
    /// Raised with <see cref="NormalizedPosition"/>, late in each frame in which the content was moved or resized, by anyone.
    /// </summary>
    public Signal<Vector2> ValueChanged { get; }

    /// <summary>What is scrolled. While it is smaller than the viewport, it rests on the side of its pivot.</summary>
    [Authored(Required = true)] public Transform Content { get; set; } = null!;

    [Authored] public bool Horizontal { get; set; }

    [Authored] public bool Vertical { get; set; } = true;

    /// <summary>Whether it coasts on after a drag.</summary>
    [Authored] public bool Inertia { get; set; } = true;

    /// <summary>Whether it can be pulled and flung beyond its ends, and springs back.</summary>
    [Authored] public bool Elastic { get; set; } = true;

    /// <summary>A fling goes as far as its speed divided by this.</summary>
    [Authored] public float Friction { get; set => field = value.Within(0.01f); } = 2.5f;

    /// <summary>How far one notch of the wheel goes.</summary>
    [Authored] public float WheelStep { get; set; } = 160;

    public Transform Viewport => Content.Parent ?? Transform;

    /// <summary>The part of the viewport that nothing lies over, if that is not all of it. What is revealed goes there.</summary>
    [Authored] public Transform? ClearView { get; set; }

    Transform IRevealer.Viewport => ClearView ?? Viewport;

    public bool IsDragged { get; private set; }

    /// <summary>The speed of the content, in units per second.</summary>
    public Vector2 Velocity => new(_motions[0].Velocity, _motions[1].Velocity);

    /// <summary>
    /// (0, 0) shows the content's lower left corner, (1, 1) its upper right. Beyond those during an overshoot.
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get => new(HorizontalNormalizedPosition, VerticalNormalizedPosition);
        set => (HorizontalNormalizedPosition, VerticalNormalizedPosition) = (value.X, value.Y);
    }

    public float HorizontalNormalizedPosition { get => Normalized(0); set => SetNormalized(0, value); }

    public float VerticalNormalizedPosition { get => Normalized(1); set => SetNormalized(1, value); }

    /// <summary>At few frames a second, a flick begins or ends in the middle of one, or lies between two.</summary>
    private static bool IsFrameLong => Time.UnscaledDelta > DragMemory;

    private (Vector2, Vector2, Vector2) Now => (Content.Position, Content.Size * Content.Scale, Viewport.Size);

    public void StopMovement()
    {
        foreach (var motion in _motions)
            motion.Stop();
    }

    /// <summary>Glides until the content has this position, or as near to it as its ends allow.</summary>
    public void GlideTo(Vector2 position) => GlideBy(position - Destination());

    /// <summary>Jumps so near to a position that only a last stretch is left, for a glide.</summary>
    public void Approach(Vector2 position)
    {
        var near = Content.Position;
        for (var axis = 0; axis < 2; axis++)
        {
            if (Scrolls(axis))
                near[axis] = Math.Clamp(near[axis], position[axis] - LastStretch, position[axis] + LastStretch);
        }
        Content.Position = near;
    }

    /// <summary>
    /// Scrolls no further than it takes to show the target. If that is more than a whole view away, only the last stretch is a glide.
    /// </summary>
    public void Reveal(Transform target)
    {
        var (view, world) = (ClearView ?? Viewport, target.WorldRect);
        var area = Rect.FromCorners(view.ToLocal(world.Min), view.ToLocal(world.Max)).Inflate(RevealMargin);
        var way = Vector2.Max(view.Rect.Min - area.Min, Vector2.Zero) + Vector2.Min(view.Rect.Max - area.Max, Vector2.Zero);
        var position = Content.Position + way;
        if (Vector2.GreaterThanAny(Vector2.Abs(way), view.Size))
            Approach(position);
        GlideTo(position);
    }

    public virtual void OnPotentialDrag(PointerEvent pointer)
    {
        if (Velocity.Length() > CatchSpeed && _motions is [{ Target: null }, { Target: null }])
            Runtime.Pointer.CancelPress();
        StopMovement();
    }

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        StopMovement();
        (IsDragged, _dragged, _measuredAt) = (true, default, Input.EventTime);
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!IsDragged)
            return;

        var by = Viewport.ToLocal(pointer.Position) - Viewport.ToLocal(pointer.Position - pointer.Delta);
        var position = Content.Position;
        for (var axis = 0; axis < 2; axis++)
        {
            if (Scrolls(axis))
                position[axis] = RangeOf(axis).Pull(position[axis], by[axis]);
        }
        _dragged += position - Content.Position;
        Content.Position = position;
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        if (IsFrameLong)
            MeasureDrag();
        IsDragged = false;
        if (!Inertia)
            StopMovement();
    }

    public virtual bool OnWheel(Vector2 notches)
    {
        // Most mice have one wheel: it moves a sideways view too, unless a view around this one has a better claim.
        if (!Vertical && notches.X == 0 && Owner.Parent.NearestWith<IWheelHandler>() is null)
            notches.X = -notches.Y;
        return GlideBy(-notches * WheelStep);
    }

    public virtual bool OnKeyDown(KeyEvent key)
    {
        var pageOn = Viewport.Size * new Vector2(-PageShare, PageShare);
        return key.Key is Key.PageUp or Key.PageDown && GlideBy(key.Key == Key.PageDown ? pageOn : -pageOn);
    }

    protected override void OnLateFrame()
    {
        if (!IsDragged && _seen == Now && _motions is [{ IsAtRest: true }, { IsAtRest: true }])
            return;

        if (IsDragged)
            MeasureDrag();
        else
            Move(Math.Min(Time.UnscaledDelta, Time.LongestFrame));

        if (_seen == Now)
            return;

        _seen = Now;
        ValueChanged.Raise(NormalizedPosition);
    }

    private protected override void OnRunningChanged()
    {
        // Forgetting what it has seen makes it look whether it was left beyond an end.
        (IsDragged, _seen) = (false, default);
        StopMovement();
    }

    private bool Scrolls(int axis) => axis == 0 ? Horizontal : Vertical;

    private ScrollRange RangeOf(int axis)
    {
        var (size, view, pivot) = ((Content.Size * Content.Scale)[axis], Viewport.Size[axis], Content.Pivot[axis]);
        var high = size * pivot - view * float.Lerp(Content.AnchorMin[axis], Content.AnchorMax[axis], pivot);
        var low = high - (size - view);
        if (low > high)
            low = high = float.Lerp(high, low, pivot);
        return new ScrollRange(low, high, Elastic ? view : 0);
    }

    private float Normalized(int axis) =>
        RangeOf(axis) is var (low, high, _) && high > low ? (high - Content.Position[axis]) / (high - low) : Content.Pivot[axis];

    private void SetNormalized(int axis, float value)
    {
        var range = RangeOf(axis);
        _motions[axis].Stop();
        Content.Position = Content.Position.WithElement(axis, float.Lerp(range.High, range.Low, value));
    }

    private Vector2 Destination() => new(_motions[0].Target ?? Content.Position.X, _motions[1].Target ?? Content.Position.Y);

    /// <summary>Glides on from where it is heading, so that quick notches add up.</summary>
    /// <returns>Whether it is going anywhere.</returns>
    private bool GlideBy(Vector2 way)
    {
        var (from, isGliding) = (Destination(), false);
        for (var axis = 0; axis < 2; axis++)
        {
            if (!Scrolls(axis) || way[axis] == 0 || IsDragged)
                continue;

            var target = RangeOf(axis).Clamp(from[axis] + way[axis]);
            if (target == Content.Position[axis] && _motions[axis].IsAtRest)
                continue;

            (_motions[axis].Target, isGliding) = (target, true);
        }
        return isGliding;
    }

    private void MeasureDrag()
    {
        var seconds = IsFrameLong ? (float)(Input.EventTime - _measuredAt) : Time.UnscaledDelta;
        if (seconds <= 0)
            return;

        var velocity = Vector2.Lerp(_dragged / seconds, Velocity, MathF.Exp(-seconds / DragMemory));
        for (var axis = 0; axis < 2; axis++)
            _motions[axis].Velocity = Math.Clamp(velocity[axis], -TopSpeed, TopSpeed);
        (_dragged, _measuredAt) = (default, Input.EventTime);
    }

    private void Move(float seconds)
    {
        var position = Content.Position;
        for (var axis = 0; axis < 2; axis++)
        {
            if (Scrolls(axis))
                position[axis] = _motions[axis].Advance(position[axis], RangeOf(axis), Friction, seconds);
            else
                _motions[axis].Stop();
        }
        Content.Position = position;
    }
}
