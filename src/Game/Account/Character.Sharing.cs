using Game.Idle;
using Game.Serialization;
using Game.Social;

namespace Game.Account;

public sealed partial class Character
{
    /// <summary>The server offers sharing to this player.</summary>
    public bool twitterShareActive;

    public int twitterShareActiveStageIndex;
    public string? twitterShareCardUri;
    public bool twitter_connected;

    /// <summary>The rewards for following; those for sharing are moved out as the list loads.</summary>
    public List<SocialMediaRewards> socialMediaRewards = [];

    public List<SocialMediaRewards> claimedSocialMediaRewards = [];

    public List<SocialMediaRewards> sharingSocialMediaRewards { get; } = [];

    public bool TwitterSharingActive => twitterShareActive;

    public bool CanShowTwitterSharingByStage => twitterShareActive && HasReached(twitterShareActiveStageIndex);

    /// <summary>Reads the player's setting anew, which may have changed since the character was last loaded.</summary>
    public static bool CanShowTwitterSharing() =>
        GetFirst() is { CanShowTwitterSharingByStage: true } character && character.InitializeAndGetTwitterSettings();

    public static string GetTwitterSharingCardUri() => GetFirst()?.twitterShareCardUri ?? "";

    public void ProcessSharingSocialMediaRewards()
    {
        for (var i = socialMediaRewards.Count - 1; i >= 0; i--)
        {
            var reward = socialMediaRewards[i];
            if (!reward.symbol.StartsWith(SocialMediaRewards.SharePrefix, StringComparison.Ordinal))
                continue;

            // Each load makes new objects, and the reward can change: the newer entry of a symbol takes the older one's place.
            socialMediaRewards.RemoveAt(i);
            sharingSocialMediaRewards.RemoveAll(known => known.symbol == reward.symbol);
            sharingSocialMediaRewards.Add(reward);
        }
    }

    private void SerializeSharing(IStreamSerializer s)
    {
        s.Serialize("twitter_share_active", ref twitterShareActive);
        InitializeAndGetTwitterSettings();
        s.Serialize("twitter_share_active_stage_index", ref twitterShareActiveStageIndex);
        s.Serialize("twitter_share_card_uri", ref twitterShareCardUri);
        s.SerializeList("social_media", ref socialMediaRewards);
        ProcessSharingSocialMediaRewards();
        s.SerializeList("claimed_social_media_rewards", ref claimedSocialMediaRewards);
        s.Serialize("twitter_connected", ref twitter_connected);
        TwitterService.Authorized = twitter_connected;
    }
}
