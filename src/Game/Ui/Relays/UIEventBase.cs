namespace Game.Ui;

/// <summary>
/// A source of the events that start a panel's motions (<c>begin</c> is true) and report their end (it is false).
/// </summary>
public abstract class UIEventBase : Component
{
    /// <summary>The delay in seconds, which listeners are told with every event.</summary>
    [Authored] public float delayTime;

    public delegate void RelayHandler(UIEventType type, float delay, bool begin);

    public delegate void CustomRelayHandler(string? name, float delay, bool begin, bool playForwards);

    public event RelayHandler? OnEvent;

    public event CustomRelayHandler? OnCustomEvent;

    protected void InvokeRelay(UIEventType type, bool begin = true) => OnEvent?.Invoke(type, delayTime, begin);

    protected void InvokeCustomRelay(string? name, bool begin = true, bool playForwards = true) =>
        OnCustomEvent?.Invoke(name, delayTime, begin, playForwards);
}
