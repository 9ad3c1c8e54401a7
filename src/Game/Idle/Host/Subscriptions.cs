using Tickwork;

namespace Game.Idle;

/// <summary>
/// What one view listens to on the simulation's bus and on the beat of the seconds. Both outlive the view, so it ends them all
/// with <see cref="Clear"/>, which needs no service and so is safe during a restart.
/// </summary>
internal sealed class Subscriptions
{
    private Action? _undo;

    public bool IsEmpty => _undo is null;

    /// <param name="instance">Only the events that are sent for this generator or goal.</param>
    public void Add<T>(Tickwork.EventHandler<T> listener, object? instance = null) where T : class, IEvent
    {
        var bus = TickworkService.Current.Events;
        bus.SubscribeEventListener(listener, instance);
        _undo += () => bus.UnsubscribeEventListener(listener, instance);
    }

    public void AddEverySecond(Action listener)
    {
        var clock = ServiceManager.Resolve<CoroutineService>();
        clock.EverySecond += listener;
        _undo += () => clock.EverySecond -= listener;
    }

    public void Clear()
    {
        _undo?.Invoke();
        _undo = null;
    }
}
