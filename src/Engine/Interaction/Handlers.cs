namespace Engine.Interaction;

/// <summary>
/// Delivers events to running components. One that throws is logged, and the next is called. To pass an event on:
/// <c>Owner.Parent.NearestWith&lt;IDragHandler&gt;().Send(pointer, static (IDragHandler to,
/// PointerEvent e) => to.OnDrag(e))</c>.
/// </summary>
public static class Handlers
{
    /// <summary>This object or the nearest one above it on which a <typeparamref name="THandler"/> is running.</summary>
    public static SceneObject? NearestWith<THandler>(this SceneObject? subject) where THandler : class
    {
        while (subject is not null && subject.Handler<THandler>() is null)
            subject = subject.Parent;
        return subject;
    }

    /// <summary>The first <typeparamref name="THandler"/> that is running on this object.</summary>
    public static THandler? Handler<THandler>(this SceneObject? subject) where THandler : class
    {
        foreach (var component in subject is null ? [] : subject.Components)
        {
            if (component is THandler handler && component.IsRunning)
                return handler;
        }
        return null;
    }

    /// <summary>Tells every handler on this object.</summary>
    public static void Send<THandler, TEvent>(this SceneObject? subject, TEvent happened, Action<THandler, TEvent> deliver) =>
        subject.Offer((happened, deliver), static (THandler handler, (TEvent Happened, Action<THandler, TEvent> Deliver) call) =>
        {
            call.Deliver(handler, call.Happened);
            return false;
        });

    /// <summary>Tells every handler on this object and on all above it.</summary>
    public static void SendUpwards<THandler, TEvent>(
        this SceneObject? subject, TEvent happened, Action<THandler, TEvent> deliver)
    {
        for (; subject is not null; subject = subject.Parent)
            subject.Send(happened, deliver);
    }

    /// <summary>
    /// Offers the event to one handler after another, from this object upwards, until one says that it has used it.
    /// </summary>
    public static bool OfferUpwards<THandler, TEvent>(
        this SceneObject? subject, TEvent happened, Func<THandler, TEvent, bool> offer)
    {
        while (subject is not null && !subject.Offer(happened, offer))
            subject = subject.Parent;
        return subject is not null;
    }

    private static bool Offer<THandler, TEvent>(this SceneObject? subject, TEvent happened, Func<THandler, TEvent, bool> offer)
    {
        foreach (var component in subject is null ? [] : subject.Components)
        {
            try
            {
                if (component is THandler handler && component.IsRunning && offer(handler, happened))
                    return true;
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
        return false;
    }
}
