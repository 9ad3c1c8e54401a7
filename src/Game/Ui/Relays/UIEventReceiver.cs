/*
 * Subscribes its two Process methods to the relay on creation and sends through that same relay,
 * so an event it sends also comes back to itself, unless the relay drops it.
 */
namespace Game.Ui;

/// <summary>
/// Listens and speaks through a relay, if it has one. A subclass that overrides <see cref="OnCreated"/> calls the base.
/// </summary>
public abstract class UIEventReceiver : Component
{
    [Authored] public UIEventRelay? uiEventRelay;

    public virtual void ProcessRelay(UIEventType type, float delay = 0, bool begin = true) { }

    public virtual void ProcessCustomRelay(string? name, float delay = 0, bool begin = true, bool playForwards = true) { }

    public virtual void RelayEvent(UIEventType type, float delay = 0, bool begin = true) =>
        uiEventRelay?.DoRelay(type, delay, begin);

    /// <summary>
    /// Backwards is the default here, but a relay with a delay of its own passes it on as forwards.
    /// </summary>
    public virtual void RelayCustomEvent(string? name, float delay = 0, bool begin = true, bool playForwards = false) =>
        uiEventRelay?.DoCustomRelay(name, delay, begin, playForwards);

    protected override void OnCreated()
    {
        if (uiEventRelay is not { } relay)
            return;

        relay.OnEvent += ProcessRelay;
        relay.OnCustomEvent += ProcessCustomRelay;
        // Holds on to the relay subscribed to, so a later change of the field cannot misdirect the
        // removal.
        WhileAlive.Add(() =>
        {
            relay.OnEvent -= ProcessRelay;
            relay.OnCustomEvent -= ProcessCustomRelay;
        });
    }
}
