/*
 * Turns the drag callbacks of its object into three signals, one for each phase. They are raised
 * without the pointer event, so listeners learn when a drag moves but not where.
 */
using Engine.Interaction;

namespace Game.Ui;

/// <summary>Tells others of the drags on its object.</summary>
public sealed class DragHandler : Component, IDragHandler
{
    public DragHandler()
    {
        onDragEvent = new Signal(this);
        onBeginDragEvent = new Signal(this);
        onEndDragEvent = new Signal(this);
    }

    public Signal onDragEvent { get; }

    public Signal onBeginDragEvent { get; }

    public Signal onEndDragEvent { get; }

    public void OnBeginDrag(PointerEvent pointer) => onBeginDragEvent.Raise();

    public void OnDrag(PointerEvent pointer) => onDragEvent.Raise();

    public void OnEndDrag(PointerEvent pointer) => onEndDragEvent.Raise();
}
