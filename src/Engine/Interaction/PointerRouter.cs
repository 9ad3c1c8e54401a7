using Engine.Hosting;

namespace Engine.Interaction;

/// <summary>Turns what the pointer does into hovers, presses, clicks and drags on the objects under it.</summary>
public sealed class PointerRouter
{
    private readonly Hover _hover = new();
    private readonly ClickSeries _series = new();
    private PointerEvent _pointer;
    private bool _isInWindow, _mayClick;
    private int _pickedVersion;
    private double _pressTime;
    private SceneObject? _pressed, _dragged;

    internal PointerRouter() => DragThreshold = 8 * Runtime.Host.Density;

    /// <summary>How many pixels a pressed pointer may stray before that is a drag and no longer a click.</summary>
    public float DragThreshold { get; set; }

    /// <summary>How long a press must last to be a long one, in real seconds.</summary>
    public float LongPressTime { get; set; } = 0.5f;

    /// <summary>The object of the graphic under the pointer.</summary>
    public SceneObject? Hovered => _pointer.Target;

    public bool IsDragging { get; private set; }

    /// <summary>
    /// Whether a click may have been one too many for a question that was answered at the same place, and not be meant for what it
    /// has hit.
    /// </summary>
    public bool GoesOnFromAnswer => _series.GoesOnFromAnswer;

    /// <summary>Whether it still is where it was last pressed, give or take the tremor of a hand.</summary>
    private bool IsWherePressed => _isInWindow && Vector2.Distance(_pointer.Position, _pointer.PressPosition) <= DragThreshold;

    /// <summary>
    /// Tells that what lies under the pointer or has the focus does something else from now on, although it is the same object.
    /// The second half of a double click then does nothing, be it of the button, of Enter or of Space.
    /// </summary>
    public void NoteChange()
    {
        _series.NoteChange();
        Runtime.Focus.Clicks.NoteChange();
    }

    /// <summary>
    /// Tells that a click has raised a question whose answer may be regretted. If that click only went on from another at the same
    /// place, further ones do not answer the question for two seconds, unless the player pauses for one.
    /// </summary>
    public void NoteQuestion() => _series.NoteQuestion();

    /// <summary>Tells that such a question has been answered: see <see cref="GoesOnFromAnswer"/>.</summary>
    public void NoteAnswer() => _series.NoteAnswer();

    /// <summary>Ends the press under way without a click. It may still become a drag.</summary>
    public void CancelPress()
    {
        (var pressed, _pressed, _mayClick) = (_pressed, null, false);
        pressed.Send(_pointer, static (IPressHandler to, PointerEvent pointer) => to.OnPointerUp(pointer));
    }

    /// <summary>Ends the press and the drag under way, without a click.</summary>
    public void Cancel()
    {
        CancelPress();
        EndDrag();
    }

    internal void Move(Vector2 position)
    {
        var moved = position != _pointer.Position;
        _pointer = _pointer with { Position = position, Delta = position - _pointer.Position };
        _isInWindow = true;
        if (moved && _dragged is not null)
            Drag(_dragged);
        Pick();
    }

    internal void Press(Vector2 position)
    {
        Cancel();
        Move(position);

        (_pressed, _dragged) = (Hovered.NearestWith<IPressTarget>(), Hovered.NearestWith<IDragHandler>());
        _series.Press(_pressed, goesOn: IsWherePressed);
        _pointer = _pointer with { PressPosition = position, ClickCount = _series.Count };
        (_pressTime, _mayClick) = (Time.RealSinceStart, true);

        Runtime.Focus.FollowPointer(Hovered);
        _pressed.Send(_pointer, static (IPressHandler to, PointerEvent pointer) => to.OnPointerDown(pointer));
        _dragged.Send(_pointer, static (IDragHandler to, PointerEvent pointer) => to.OnPotentialDrag(pointer));
    }

    internal void Release(Vector2 position)
    {
        Move(position);
        var clicked = _mayClick && !_series.IsStale && Hovered.NearestWith<IPressTarget>() == _pressed ? _pressed : null;
        Cancel();
        clicked.Send(_pointer, static (IClickHandler to, PointerEvent pointer) => to.OnClick(pointer));
    }

    internal void Leave()
    {
        _isInWindow = false;
        Pick();
    }

    internal void TurnWheel(Vector2 notches)
    {
        Pick();
        Hovered.OfferUpwards(notches, static (IWheelHandler to, Vector2 turned) => to.OnWheel(turned));
    }

    /// <summary>Called once a frame, for what happens without the pointer's doing.</summary>
    internal void Update()
    {
        // Things move under a still pointer, but not in a frame that leaves the picture as it is.
        if (_isInWindow && _pickedVersion != Runtime.Renderer.Version)
            Pick();

        if (_pressed is { IsActive: false })
            CancelPress();
        if (_dragged is not null && _dragged.Handler<IDragHandler>() is null)
            EndDrag();

        if (_mayClick && Time.RealSinceStart - _pressTime >= LongPressTime && _pressed.Handler<ILongPressHandler>() is not null
            && Hovered.NearestWith<IPressTarget>() == _pressed)
        {
            _mayClick = false;
            _pressed.Send(_pointer, static (ILongPressHandler to, PointerEvent pointer) => to.OnLongPress(pointer));
        }
    }

    private void Pick()
    {
        _pickedVersion = Runtime.Renderer.Version;
        _pointer = _pointer with { Target = _isInWindow ? Runtime.Renderer.Pick(_pointer.Position)?.Owner : null };

        _series.Follow(Hovered.NearestWith<IPressTarget>());
        if (!IsWherePressed)
            _series.End();

        // What a drag passes over does not light up.
        var holder = IsDragging ? _dragged : Hovered;
        _hover.MoveTo(_pointer with { Target = holder });
        if (!holder.OfferUpwards(_pointer.Position, static (ICursorSource from, Vector2 at) => ShowCursor(from.CursorAt(at))))
            ShowCursor(CursorShape.Arrow);
    }

    private static bool ShowCursor(CursorShape? wanted)
    {
        if (wanted is { } shape && shape != Runtime.Host.Cursor)
            Runtime.Host.Cursor = shape;
        return wanted is not null;
    }

    private void Drag(SceneObject dragged)
    {
        if (!IsDragging)
        {
            var way = _pointer.Position - _pointer.PressPosition;
            if (way.Length() <= DragThreshold && dragged.Handler<IDragHandler>() is not { DragsAtOnce: true })
                return;

            (IsDragging, _mayClick) = (true, false);
            if (_pressed != dragged)
                CancelPress();
            var beginning = _pointer with { Delta = way };
            dragged.Send(beginning, static (IDragHandler to, PointerEvent pointer) => to.OnBeginDrag(pointer));
        }
        _dragged.Send(_pointer, static (IDragHandler to, PointerEvent pointer) => to.OnDrag(pointer));
    }

    private void EndDrag()
    {
        (var dragged, _dragged) = (_dragged, null);
        if (!IsDragging)
            return;

        IsDragging = false;
        dragged.Send(_pointer, static (IDragHandler to, PointerEvent pointer) => to.OnEndDrag(pointer));
        Pick();
    }
}
