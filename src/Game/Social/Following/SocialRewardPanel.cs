/*
 * Turns the server's answer to a social claim into a panel or an error message.
 * SocialFollowComponent passes its response to OnRewardSuccess or OnRewardFailed; success is
 * tracked, waits for the resource cache and then opens the panel with the grant. OnOpen writes the
 * texts and rewards from Grant.
 */
using Game.Ads;
using Game.Analytics;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;
using Game.Rewards.Core.Loot;
using Game.Serialization;

namespace Game.Social;

/// <summary>Announces the reward for visiting one of the game's channels, and explains a refused claim.</summary>
public sealed class SocialRewardPanel : QueuedRewardPanel<SocialRewardPanel, SocialRewardPanel.ClaimSocialRewardEphemeral>
{
    /// <summary>
    /// The HTTP status that is read as "this reward was claimed before".
    /// </summary>
    private const int AlreadyClaimed = 400;

    /// <summary>The description never names the channel.</summary>
    [Authored] public bool genericDesc;

    public static void OnRewardSuccess(Response response, string type)
    {
        var grant = new ClaimSocialRewardEphemeral { reward_type = type };
        // The type is set beforehand, so an answer without a payload still names its channel and
        // merely has no rewards.
        response.payload?.DeserializeInto(grant);
        OnRewardSuccess(grant);
    }

    public static void OnRewardSuccess(ClaimSocialRewardEphemeral rewards)
    {
        EventBuilder.SocialMediaRewardClaimed(rewards.reward_type).Track();
        ResourceCache.Current.WaitForComplete(() => OpenWith(rewards));
    }

    public static void OnRewardFailed(Response response, string type)
    {
        var request = response.rawRequest;
        EventBuilder.SocialMediaRewardError(type, $"{request.Status}", request.Error).Track();
        // Only the explanation depends on the status; the title and the tracked event are the same
        // for every failure.
        var wasPaid = request.Status == AlreadyClaimed;
        var explanation = LanguageManager.Get(wasPaid ? "SocialRewardClaimed" : "SocialRewardFailedText");
        ErrorLogger.Tell(response, LanguageManager.Get("SocialRewardFailed"), explanation);
    }

    /// <summary>
    /// Opens the panel with a locally made grant: no request is sent and no claim is tracked.
    /// </summary>
    public static void OpenByCheat(string type)
    {
        var grant = MadeUpGrant(type);
        ResourceCache.Current.WaitForComplete(() => OpenWith(grant));
    }

    public override void OnStandaloneRun() => Grant = MadeUpGrant("website");

    protected override void OnOpen()
    {
        SetDescription(Grant?.reward_type);
        SetCompensation(Grant?.rewards);
    }

    private static ClaimSocialRewardEphemeral MadeUpGrant(string type) =>
        new() { reward_type = type, rewards = [SampleAdRewards.Sunstones(15)] };

    private void SetDescription(string? type)
    {
        // For "reddit" the key is "SocialMediaFollowReward_reddit"; with genericDesc set it ends
        // in "Default" whatever the type.
        var key = $"SocialMediaFollowReward_{(genericDesc ? "Default" : type)}";
        var channel = LanguageManager.Get(key);
        // An empty text counts as missing: the key is logged and the default wording takes the
        // channel's place in the message.
        if (channel.Length == 0)
        {
            Log.Error($"Social Reward Panel not set up for {key}", this);
            channel = LanguageManager.Get("SocialMediaFollowReward_Default");
        }

        descText.Value = LanguageManager.Get("SocialMediaFollowReward_Message", channel);
    }

    /// <summary>The server's answer to a claim.</summary>
    public sealed class ClaimSocialRewardEphemeral : ISerializable
    {
        public string reward_type = "";
        public GrantableReward[] rewards = [];

        public void Serialize(IStreamSerializer s)
        {
            // These names are the keys of the server's payload and must match it, whatever the
            // fields are called.
            s.Serialize("reward_type", ref reward_type);
            s.SerializeArray("rewards", ref rewards);
        }
    }
}
