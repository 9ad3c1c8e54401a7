namespace Game.Audio;

/// <summary>
/// Stands for one actor: hands its events, and those of its broadcasters, to the configurations that know their effects.
/// A subclass that overrides a callback calls the base.
/// </summary>
public class FXEventRelay : Component
{
    [Authored] public FXEventConfig[] eventConfigs = [];

    /// <summary>The actor is on the player's side.</summary>
    [Authored] public bool isLocal;

    /// <summary>Where its effects appear; its own object unless another is named.</summary>
    [Authored] public Transform myTransform = null!;

    [Authored] private List<FXEventBroadcaster> _eventBroadcasters = [];

    private FXEventConfig[] _subscribedConfigs = [];

    public event Action<FXEventType, FXEventRelay, Vector2?>? OnEvent;

    /// <param name="position">In the world.</param>
    public void RelayEvent(FXEventType type, Vector2? position = null) => OnEvent?.Invoke(type, this, position);

    /// <summary>Makes the relay known to its configurations. An actor that comes from a pool calls it at every spawn.</summary>
    public void InitializeArray()
    {
        foreach (var config in eventConfigs)
            config.RegisterSource(new RegisteredEventSource(this));
        if (IsRunning)
            Subscribe();
    }

    public void AddBroadcaster(FXEventBroadcaster broadcaster)
    {
        if (_eventBroadcasters.Contains(broadcaster))
        {
            Log.Warning($"Cannot add Event Broadcaster ({broadcaster.Owner.Name}) to Event Relay ({Owner.Name}) "
                + "because it is already assigned to the Relay.");
            return;
        }

        _eventBroadcasters.Add(broadcaster);
        if (IsRunning)
            broadcaster.OnEventFired += RelayEvent;
    }

    public void RemoveBroadcaster(FXEventBroadcaster broadcaster)
    {
        if (!_eventBroadcasters.Remove(broadcaster))
        {
            Log.Warning($"Cannot remove Event Broadcaster ({broadcaster.Owner.Name}) to Event Relay ({Owner.Name}) "
                + "because it is not assigned to the Relay.");
            return;
        }

        broadcaster.OnEventFired -= RelayEvent;
    }

    protected override void OnCreated() => myTransform ??= Transform;

    protected override void OnEnabled() => Subscribe();

    protected override void OnFirstFrame() => InitializeArray();

    protected override void OnDisabled() => UnSubscribe();

    // From a clean slate, so that nothing is heard twice, and configurations that were exchanged are let go.
    private void Subscribe()
    {
        UnSubscribe();
        foreach (var broadcaster in _eventBroadcasters)
            broadcaster.OnEventFired += RelayEvent;
        foreach (var config in _subscribedConfigs = eventConfigs)
            OnEvent += config.HandleEvent;
    }

    private void UnSubscribe()
    {
        foreach (var broadcaster in _eventBroadcasters)
            broadcaster.OnEventFired -= RelayEvent;
        foreach (var config in _subscribedConfigs)
            OnEvent -= config.HandleEvent;
    }
}
