using Game.Online.GameServer;
using Game.Rewards;

namespace Game.Social;

/// <summary>Shows the reward for a post once, whether it comes with the reply or over the realtime channel.</summary>
public sealed class TwitterGrantableClaimManager() : ShownGrantClaimManager("sharing_twitter")
{
    public static string GetRewardTitle() => LanguageManager.Get("TwitterRewardsTitle");

    public static string GetRewardMessage() => LanguageManager.Get("TwitterRewardsBody");

    /// <summary>Applies the records of a parsed reply, and shows its grant.</summary>
    public void TryHandlePayload(object? rawPayload) => TryHandleDispatch(ContextRewards.In(new APIPayload(rawPayload)));

    /// <summary>Applies the records of a reply's JSON text, and shows its grant.</summary>
    public void TryHandlePayload(string rawPayload) => TryHandleDispatch(ContextRewards.In(new APIPayload(rawPayload)));

    protected override void Show(ContextRewards grant) =>
        GenericRewardPanel.OpenWith(GetRewardTitle(), GetRewardMessage(), grant);
}
