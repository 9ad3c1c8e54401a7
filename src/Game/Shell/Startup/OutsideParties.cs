using Game.Analytics;

namespace Game.Shell;

/// <summary>
/// Makes the services that stand for parties outside the game, anew at each start. The defaults keep everything on this machine.
/// A build with a real partner, or a test, sets <see cref="Current"/> before the boot.
/// </summary>
public sealed record OutsideParties
{
    public static OutsideParties Current { get; set; } = new();

    public Func<IAttributionSdk> Attribution { get; init; } = () => new DiscardingSdk();

    public Func<IMobileAnalyticsSdk> MobileAnalytics { get; init; } = () => new DiscardingSdk();

    internal void Provide()
    {
        ServiceManager.ProvideWithDefaultContainer(Attribution());
        ServiceManager.ProvideWithDefaultContainer(MobileAnalytics());
    }
}
