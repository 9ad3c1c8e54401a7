namespace Engine.Interaction;

/// <summary>The objects that the pointer is over: the one it points at, and all above that.</summary>
internal sealed class Hover
{
    // From the outermost to the innermost.
    private readonly List<Component> _entered = [];

    public void MoveTo(PointerEvent pointer)
    {
        for (var index = _entered.Count - 1; index >= 0; index--)
        {
            var handler = _entered[index];
            if (handler.IsRunning && pointer.Target is { } target && target.IsWithin(handler.Owner))
                continue;

            _entered.RemoveAt(index);
            if (!handler.IsDestroyed)
                Tell(handler, pointer, isOver: false);
        }
        Enter(pointer.Target, pointer);
    }

    private void Enter(SceneObject? subject, PointerEvent pointer)
    {
        if (subject is null)
            return;

        Enter(subject.Parent, pointer);
        foreach (var component in subject.Components)
        {
            if (component is IHoverHandler && component.IsRunning && !_entered.Contains(component))
            {
                _entered.Add(component);
                Tell(component, pointer, isOver: true);
            }
        }
    }

    private static void Tell(Component handler, PointerEvent pointer, bool isOver)
    {
        try
        {
            if (isOver)
                ((IHoverHandler)handler).OnPointerEnter(pointer);
            else
                ((IHoverHandler)handler).OnPointerExit(pointer);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, handler);
        }
    }
}
