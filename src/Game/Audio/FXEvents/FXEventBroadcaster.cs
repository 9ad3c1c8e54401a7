namespace Game.Audio;

public interface IFXEventInterface
{
    /// <param name="position">In the world.</param>
    void FireEvent(FXEventType type, Vector2? position = null);
}

/// <summary>Lets code say what happened without knowing how that looks or sounds: the relays that listen see to it.</summary>
public class FXEventBroadcaster : Component, IFXEventInterface
{
    public event Action<FXEventType, Vector2?>? OnEventFired;

    public void FireEvent(FXEventType type, Vector2? position = null) => OnEventFired?.Invoke(type, position);
}

/// <summary>A broadcaster with nothing added, for trying out effects.</summary>
public sealed class FXEventBroadcasterExample : FXEventBroadcaster;
