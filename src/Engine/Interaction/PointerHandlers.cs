using Engine.Hosting;

namespace Engine.Interaction;

/// <summary>What the pointer did. Positions are in the world, which is the screen in pixels, y up.</summary>
public readonly record struct PointerEvent
{
    public Vector2 Position { get; init; }

    /// <summary>The way since the last move; when a drag begins, all the way from the press.</summary>
    public Vector2 Delta { get; init; }

    public Vector2 PressPosition { get; init; }

    /// <summary>The object of the graphic under the pointer, if any.</summary>
    public SceneObject? Target { get; init; }

    /// <summary>2 for the second press of a double click, and so on.</summary>
    public int ClickCount { get; init; }
}

/// <summary>Hears when the pointer is over its object or anything below it.</summary>
public interface IHoverHandler
{
    void OnPointerEnter(PointerEvent pointer);

    void OnPointerExit(PointerEvent pointer);
}

/// <summary>
/// A press, with its click or long press, belongs to the nearest object from the pointer upwards that has any of these.
/// </summary>
public interface IPressTarget;

public interface IPressHandler : IPressTarget
{
    void OnPointerDown(PointerEvent pointer);

    /// <summary>
    /// The press is over, wherever and however: released, cancelled, or taken over by the drag of another object.
    /// </summary>
    void OnPointerUp(PointerEvent pointer) { }
}

public interface IClickHandler : IPressTarget
{
    /// <summary>Pressed and released on this object, with no drag and no long press between.</summary>
    void OnClick(PointerEvent pointer);
}

public interface ILongPressHandler : IPressTarget
{
    void OnLongPress(PointerEvent pointer);
}

/// <summary>A drag belongs to the nearest object from the pointer upwards that has one of these.</summary>
public interface IDragHandler
{
    /// <summary>Whether the first move is a drag already, however short.</summary>
    bool DragsAtOnce => false;

    /// <summary>The pointer went down here; a drag may follow.</summary>
    void OnPotentialDrag(PointerEvent pointer) { }

    void OnBeginDrag(PointerEvent pointer) { }

    void OnDrag(PointerEvent pointer);

    /// <summary>Also when the drag is cancelled, unless this component has stopped running.</summary>
    void OnEndDrag(PointerEvent pointer) { }
}

public interface IWheelHandler
{
    /// <param name="notches">Up and right are positive.</param>
    /// <returns>Whether it was used. If not, it is offered further up.</returns>
    bool OnWheel(Vector2 notches);
}

public interface ICursorSource
{
    /// <returns>Null to leave the choice to the objects further up.</returns>
    CursorShape? CursorAt(Vector2 position);
}
