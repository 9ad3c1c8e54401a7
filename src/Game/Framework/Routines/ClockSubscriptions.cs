namespace Game.Framework;

/// <summary>Lets <see cref="Subscriptions"/> listen to the once-a-second tick of the <see cref="CoroutineService"/>.</summary>
public static class ClockSubscriptions
{
    public static void EverySecond(this Subscriptions subscriptions, Action listener)
    {
        var clock = ServiceManager.Resolve<CoroutineService>();
        clock.EverySecond += listener;
        subscriptions.Add(() => clock.EverySecond -= listener);
    }
}
