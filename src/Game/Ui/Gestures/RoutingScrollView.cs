/*
 * Chooses at the start of a drag whether this view scrolls or the handlers above it get the drag,
 * and keeps that choice in one flag until the end. Later events follow the flag, so whoever got
 * the beginning also gets the rest. The subclasses settle who receives, and search from the parent
 * so that the view is not handed its own event.
 */
using Engine.Interaction;

namespace Game.Ui;

/// <summary>A scroll view inside another: a drag that begins across its own direction belongs to those around it.</summary>
public abstract class RoutingScrollView : ScrollView
{
    private bool _routeToParent;

    public override void OnPotentialDrag(PointerEvent pointer)
    {
        // The direction is not known yet, so both sides must prepare.
        SendToParents(pointer, static (to, pointer) => to.OnPotentialDrag(pointer));
        base.OnPotentialDrag(pointer);
    }

    public override void OnBeginDrag(PointerEvent pointer)
    {
        var way = Vector2.Abs(pointer.Delta);
        // A view that scrolls only vertically passes on a delta of (8, 3) but keeps (3, 8). A tie
        // such as (5, 5) stays here.
        _routeToParent = !Horizontal && way.X > way.Y || !Vertical && way.X < way.Y;
        if (_routeToParent)
            SendToParents(pointer, static (to, pointer) => to.OnBeginDrag(pointer));
        else
            base.OnBeginDrag(pointer);
    }

    public override void OnDrag(PointerEvent pointer)
    {
        if (_routeToParent)
            SendToParents(pointer, static (to, pointer) => to.OnDrag(pointer));
        else
            base.OnDrag(pointer);
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        if (_routeToParent)
            SendToParents(pointer, static (to, pointer) => to.OnEndDrag(pointer));
        else
            base.OnEndDrag(pointer);
        _routeToParent = false;
    }

    protected abstract void SendToParents(PointerEvent pointer, Action<IDragHandler, PointerEvent> deliver);
}

/// <summary>Hands such a drag to the nearest handler above it.</summary>
public class ScrollRectExBeCareful : RoutingScrollView
{
    protected override void SendToParents(PointerEvent pointer, Action<IDragHandler, PointerEvent> deliver)
    {
        // Without a handler above, the drag is dropped.
        if (Owner.Parent.NearestWith<IDragHandler>().Handler<IDragHandler>() is { } handler)
            deliver(handler, pointer);
    }
}

/// <summary>Hands such a drag to every handler above it.</summary>
public class ScrollableSelectableHandler : RoutingScrollView
{
    protected override void SendToParents(PointerEvent pointer, Action<IDragHandler, PointerEvent> deliver) =>
        Owner.Parent.SendUpwards(pointer, deliver);
}
