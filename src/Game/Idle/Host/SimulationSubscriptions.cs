using Tickwork;

namespace Game.Idle;

/// <summary>Lets <see cref="Subscriptions"/> listen to the simulation's bus.</summary>
public static class SimulationSubscriptions
{
    /// <param name="instance">Limits it to the events that are sent for this generator or goal.</param>
    public static void Listen<T>(this Subscriptions subscriptions, Tickwork.EventHandler<T> listener, object? instance = null)
        where T : class, IEvent
    {
        var bus = ServiceManager.Resolve<TickworkService>().Events;
        bus.SubscribeEventListener(listener, instance);
        subscriptions.Add(() => bus.UnsubscribeEventListener(listener, instance));
    }

    /// <summary>Calls the listener when the player enters another operation.</summary>
    public static void OnContentChanged(this Subscriptions subscriptions, Action listener)
    {
        var host = ServiceManager.Find<TickworkService>();
        host?.onContentChanged += listener;
        subscriptions.Add(() => host?.onContentChanged -= listener);
    }
}
