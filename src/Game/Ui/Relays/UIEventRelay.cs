using System.Collections;

namespace Game.Ui;

/// <summary>
/// The hub between a panel and its animators: what one of them sends, all of them hear. While an event waits for the relay's
/// delay, further ones are dropped.
/// </summary>
public sealed class UIEventRelay : UIEventBase
{
    [Authored] public bool listenToSourceRelay;

    /// <summary>The relay whose open and close events are passed on; its custom events are not.</summary>
    [Authored] public UIEventBase? sourceRelay;

    private Routine? _delayed;

    /// <summary>
    /// Derived from the routine, which ends with the object's activity: a relay switched off meanwhile is not left deaf.
    /// </summary>
    public bool InDelay => _delayed is { IsDone: false };

    public void DoRelay(UIEventType type, float sourceDelay = 0, bool begin = true) =>
        Send(sourceDelay, () => InvokeRelay(type, begin));

    public void DoCustomRelay(string? name, float sourceDelay = 0, bool begin = true, bool playForwards = true) =>
        Send(sourceDelay, () => InvokeCustomRelay(name, begin, playForwards || delayTime > 0));

    protected override void OnCreated()
    {
        if (!listenToSourceRelay || sourceRelay is not null || Owner.Parent?.GetInParents<UIEventRelay>() is not { } above)
            return;
        if (above.sourceRelay is not null && above.sourceRelay.Owner != above.Owner)
            return;

        sourceRelay = above;
        Log.Warning($"UI Event Relay on {Owner.Name} is expecting a Source Relay but has none.  "
            + "Assigning a best guess Source for now, but you should probably solve this in your scene setup!", this);
    }

    protected override void OnEnabled() => sourceRelay?.OnEvent += DoRelay;

    protected override void OnDisabled() => sourceRelay?.OnEvent -= DoRelay;

    private void Send(float sourceDelay, Action raise)
    {
        if (InDelay)
            return;

        if (delayTime <= 0)
            raise();
        else
            _delayed = StartRoutine(RaiseAfter(delayTime + sourceDelay, raise));
    }

    private IEnumerator RaiseAfter(float seconds, Action raise)
    {
        yield return Yielders.Seconds(seconds);
        _delayed = null;
        raise();
    }
}
