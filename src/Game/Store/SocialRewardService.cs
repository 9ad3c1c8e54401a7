using System.Globalization;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Rewards.Core.Loot;

namespace Game.Store;

/// <summary>Claims rewards for something done outside the game through the platform, and waits for their grant.</summary>
public sealed class SocialRewardService
{
    private readonly GrantableClaimManager _claimManager = new("socialreward");

    public Promise<SocialRewardResponse> Claim(string id) => Claim([id]);

    public Promise<SocialRewardResponse> Claim(List<string> ids)
    {
        var platform = ServiceManager.Resolve<PlatformService>();
        return platform.Requester.Request<SocialRewardResponse>(
            Method.POST, Wire.Url($"/object/social_rewards/{platform.User.id}/claim"), new SocialRewardRequest(ids));
    }

    /// <summary>Claims one reward, and succeeds when what it grants has arrived and can be shown.</summary>
    public Promise<SocialRewardClaimResult> CollectRewards(string context_id) => Claim(context_id).FlatMap(reply =>
    {
        var result = new Promise<SocialRewardClaimResult>();
        if (long.TryParse(reply.context_id, CultureInfo.InvariantCulture, out var transaction))
            _claimManager.OnTransactionComplete(transaction, rewards => result.CompleteSuccess(new(rewards)));
        else
            result.CompleteError(new ErrorCode(0, error: "UnreadableReplyError", message: "The reply names no transaction."));

        return result;
    });
}

public sealed record SocialRewardRequest(List<string> social_rewards);

public sealed class SocialRewardResponse
{
    public List<SocialRewardView> views = [];

    /// <summary>The id of the grant that will bring the rewards.</summary>
    public string context_id = "";
}

public sealed record SocialRewardView(string id, string state);

public sealed record SocialRewardClaimResult(GrantableReward[] rewards);
