/*
 * Connects the noticeboard to the game's routes, the client's character data and the player's
 * save. Describe publishes the follow rewards and the share offer from the catalog and the
 * player's SharingState. BeforeSave counts new arrivals in that state, and SharingRequests adds
 * them to the completed stages to limit how many posts are paid.
 */
using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.GameServer.Replies;
using Backend.Platform;

namespace Backend.GameServer.Sharing;

/// <summary>The town's noticeboard, which takes the place of a social network: signing it, posting, and the rewards.</summary>
internal sealed class SharingFeature : Feature
{
    /// <summary>The symbol of the reward for a post, and the context in which it is granted.</summary>
    public const string ShareSymbol = "sharing_twitter";

    public override void Map(GameRoutes routes) => SharingRequests.Map(routes);

    public override void Map(PlatformRoutes routes)
    {
        Signing.Map(routes);
        FollowClaims.Map(routes);
    }

    public override void Describe(Turn turn, Replicas replicas)
    {
        var state = turn.Player.State<SharingState>();
        var rules = turn.Catalog.All<SharingRules>().FirstOrDefault();
        // Ids are positions in the catalog, from 1, while claims are stored by key.
        var follows = turn.Catalog.All<FollowReward>()
            .Select((follow, index) => (follow.Key, Entry: Entry(index + 1, follow.Key, follow.Reward))).ToList();
        // Numbered behind the follow rewards: after three of them it gets id 4. PaidPosts picks
        // the reward that the next paid post grants.
        object[] share = rules is null ? [] : [Entry(follows.Count + 1, ShareSymbol, rules.RewardAfter(state.PaidPosts))];

        replicas.Character.Set(new
        {
            twitter_share_active = rules is not null,
            twitter_share_active_stage_index = rules is null ? 0 : turn.Catalog.Main.IndexOf(rules.From),
            twitter_connected = state.IsLinked,
            social_media = follows.Select(follow => follow.Entry).Concat(share),
            claimed_social_media_rewards = follows.Where(each => state.Followed.Contains(each.Key)).Select(each => each.Entry),
        });
    }

    public override void BeforeSave(Turn turn)
    {
        var state = turn.Player.State<SharingState>();
        var present = turn.Player.Holdings
            .Where(held => held.Value.Level > 0)
            .Select(held => held.Key)
            .Where(symbol => turn.Catalog.Find(symbol) is AgentDefinition or CostumeDefinition or CollectorDefinition)
            .ToList();
        // Must run before Present is replaced, or nobody would count as new. With A stored and A
        // and B held, Arrivals grows by one, which allows one more paid post.
        state.Arrivals += present.Except(state.Present).Count();
        state.Present = present;
    }

    public override void ErasePersonalData(Turn turn)
    {
        Noticeboard.Erase(turn.Db, turn.Player.Id);
        Signing.Unlink(turn);
    }

    private static object Entry(int id, string symbol, Reward reward) => new { id, symbol, rewards = new[] { reward.Record() } };
}
