using Engine.Interaction;

namespace Game.Ui;

public enum SwipeDirection { Up, Down, Right, Left }

/// <summary>Reports quick flicks of the pointer. Its owner calls <see cref="Update"/> in every frame.</summary>
/// <param name="swipeArea">Where a flick must begin; without one, anywhere.</param>
/// <param name="angleRange">A flick is less than so many degrees off its direction.</param>
/// <param name="minSwipeDist">In pixels.</param>
/// <param name="minVelocity">In pixels per second.</param>
public sealed class SwipeDetector(
    Transform? swipeArea = null, float angleRange = 45, float minSwipeDist = 40, float minVelocity = 1000)
{
    private (Vector2 Position, double Time)? _start;

    public event Action<SwipeDirection>? Swipe;

    public bool TouchIsInsideSwipeArea(Vector2 position) => swipeArea?.Contains(position) ?? true;

    public void Update()
    {
        if (Input.Touches is not [var touch, ..])
            return;

        if (touch.Phase == TouchPhase.Began)
            _start = TouchIsInsideSwipeArea(touch.Position) ? (touch.Position, touch.Time) : null;
        if (touch.Phase != TouchPhase.Ended || _start is not var (position, time))
            return;

        _start = null;
        var way = touch.Position - position;
        if (way.Length() > Math.Max(minSwipeDist, minVelocity * (touch.Time - time)) && DirectionOf(way) is { } direction)
            Guard.Raise(Swipe, direction);
    }

    private SwipeDirection? DirectionOf(Vector2 way)
    {
        var offHorizontal = double.Atan2Pi(Math.Abs(way.Y), Math.Abs(way.X)) * 180;
        if (offHorizontal < angleRange)
            return way.X > 0 ? SwipeDirection.Right : SwipeDirection.Left;
        if (90 - offHorizontal < angleRange)
            return way.Y > 0 ? SwipeDirection.Up : SwipeDirection.Down;
        return null;
    }
}
