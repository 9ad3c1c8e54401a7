using Game.Online.GameServer;

namespace Game.Ads;

/// <summary>Has the offer wall's grants shown, each once.</summary>
public sealed class TapJoyGrantableClaimManager() : ShownGrantClaimManager(Context)
{
    public const string Context = "tapjoy";

    protected override void Show(ContextRewards grant) => TapJoyRewardPanel.OpenWith(grant);
}
