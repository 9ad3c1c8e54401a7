using Game.Account;
using Game.Ads;
using Game.Analytics;
using Game.Social;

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

    public Func<IRewardedAdSdk> Ads { get; init; } = () => new PlaybillNetwork();

    public Func<IOfferwallSdk> Offerwall { get; init; } = () => new ErrandWall();

    public Func<IStoreReview> StoreReview { get; init; } = () => new NoStoreReview();

    public Func<ISupportDeskSdk> SupportDesk { get; init; } = () => new HelpPageDesk();

    public Func<ISocialNetworkSdk> SocialNetwork { get; init; } = () => new PassNetwork();

    internal void StartSocialNetwork()
    {
        var sdk = SocialNetwork();
        ServiceManager.ProvideWithDefaultContainer(sdk);
        Guard.Raise(() => sdk.Init(onComplete: () => { }));
    }

    internal void Provide()
    {
        UIPanelMapping_Outside.Init();
        ServiceManager.ProvideWithDefaultContainer(Ads());
        ServiceManager.ProvideWithDefaultContainer(Offerwall());
        ServiceManager.ProvideWithDefaultContainer(StoreReview());
        ServiceManager.ProvideWithDefaultContainer(SupportDesk());
        ServiceManager.ProvideWithDefaultContainer(Attribution());
        ServiceManager.ProvideWithDefaultContainer(MobileAnalytics());
    }
}
