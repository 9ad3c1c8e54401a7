/*
 * Matches the symbols of rewards against plain strings and against the names of enum values.
 */
using Game.Idle;

namespace Game.Social;

/// <summary>Finds a social network by its name, letter case included.</summary>
public static class SocialMediaRewardsExtenstions
{
    public static bool Contains(this List<SocialMediaRewards> rewards, string value) =>
        rewards.Exists(reward => reward.symbol == value);

    public static bool Contains(
        this HashSet<SocialFollowComponent.SocialMediaType> types, string value, out SocialFollowComponent.SocialMediaType type)
    {
        // A miss yields none, which the next line rejects: "reddit" can match, but "Reddit" gives
        // none and false.
        type = types.FirstOrDefault(each => each.ToString() == value, SocialFollowComponent.SocialMediaType.none);
        return types.Contains(type) && type.ToString() == value;
    }
}
