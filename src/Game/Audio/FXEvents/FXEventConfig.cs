namespace Game.Audio;

/// <summary>What a configuration keeps for one relay.</summary>
public class RegisteredEventSource(FXEventRelay relay)
{
    public FXEventRelay eventRelay { get; } = relay;

    public virtual bool EventValid(FXEventType type) => true;
}

/// <summary>Says which effects answer which events. Many relays share one, and each has a source of its own in it.</summary>
public class FXEventConfig : DataAsset
{
    private readonly List<RegisteredEventSource> _eventSources = [];

    public IReadOnlyList<RegisteredEventSource> eventSources => _eventSources;

    public virtual void HandleEvent(FXEventType type, FXEventRelay? relay, Vector2? position = null) { }

    public virtual void EventTriggered(
        FXEventType type, bool isLocal, FXEventEffect[] effects, Transform placement, Vector2? position = null)
    {
        foreach (var effect in effects)
        {
            if (effect.eventType == type)
                effect.Process(isLocal, placement, position);
        }
    }

    /// <summary>A relay keeps the first source that it was given. Those of destroyed relays are dropped.</summary>
    public virtual void RegisterSource(RegisteredEventSource source)
    {
        _eventSources.RemoveAll(static known => known.eventRelay.IsDestroyed);
        if (GetSourceByRelay(source.eventRelay) is null)
            _eventSources.Add(source);
    }

    public virtual RegisteredEventSource? GetSourceByRelay(FXEventRelay? relay)
    {
        foreach (var source in _eventSources)
        {
            if (source.eventRelay == relay)
                return source;
        }
        return null;
    }

    private protected void ComplainOfNoRelay() => Log.Error($"FX Event Relay for {Name} is null");
}
