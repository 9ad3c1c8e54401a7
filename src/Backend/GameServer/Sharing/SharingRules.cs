using Backend.Definitions;
using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.GameServer.Sharing;

/// <summary>The stage from which on the player is asked to post on the noticeboard, and what a post pays.</summary>
internal sealed class SharingRules(Source source)
{
    private readonly int _firstPosts = source.Integer("first_posts");
    private readonly Reward _firstReward = source.Reward("first_reward");
    private readonly Reward _laterReward = source.Reward("later_reward");

    public StageDefinition From { get; } = source.Reference<StageDefinition>("from");

    public Reward RewardAfter(int paidPosts) => paidPosts < _firstPosts ? _firstReward : _laterReward;
}

/// <summary>What the first visit to one of the game's channels pays. Its id is the client's name of the channel.</summary>
internal sealed class FollowReward(Source source)
{
    public string Key { get; } = source.Key;

    public Reward Reward { get; } = source.Reward("reward");
}
