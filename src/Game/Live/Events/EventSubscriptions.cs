namespace Game.Live;

/// <summary>Lets a view follow the live events for as long as one of its sets of subscriptions lasts.</summary>
public static class EventSubscriptions
{
    public static void OnEventChanged(this Subscriptions subscriptions, Action listener)
    {
        var events = ActiveEventService.Current;
        events.Changed += listener;
        subscriptions.Add(() => events.Changed -= listener);
    }
}
