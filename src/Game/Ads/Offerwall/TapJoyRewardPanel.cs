using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;

namespace Game.Ads;

/// <summary>Announces what the offer wall has paid.</summary>
public sealed class TapJoyRewardPanel : QueuedRewardPanel<TapJoyRewardPanel, ContextRewards>
{
    /// <param name="serviceActive">Shows a made-up grant; otherwise the panel without any.</param>
    public static void OpenByCheat(bool serviceActive)
    {
        var grant = serviceActive ? MadeUpGrant() : null;
        ResourceCache.Current.WaitForComplete(() => OpenWith(grant));
    }

    public override void OnStandaloneRun() => Grant = MadeUpGrant();

    protected override void OnOpen() => SetCompensation(Grant?.contents);

    private static ContextRewards MadeUpGrant() =>
        new() { context = TapJoyGrantableClaimManager.Context, context_id = -1, contents = [SampleAdRewards.Sunstones(1)] };
}
