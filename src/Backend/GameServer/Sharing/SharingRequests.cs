using Backend.GameServer.Rules;
using Backend.Http;

namespace Backend.GameServer.Sharing;

/// <summary>What the game asks of the noticeboard. Rewards go with the reply, never over the realtime channel.</summary>
internal static class SharingRequests
{
    public static void Map(GameRoutes routes)
    {
        routes.Get("oauth/twitter/start", call => call.Tell("url", Signing.Invite(call)));
        routes.Post("twitter/status", Post);
        routes.Post("idle/collect_social", CollectFollowReward);
    }

    /// <summary>The board takes text only, so a picture or a card in the form is ignored.</summary>
    private static void Post(GameCall call)
    {
        var turn = call.Turn;
        var state = turn.Player.State<SharingState>();
        if (!state.IsLinked)
            throw new Refusal(401, "NotLinkedError", "Sign the noticeboard before you pin something up.");

        Noticeboard.Pin(call.Db, call.Account, call.Form.Text("status"));
        if (turn.Catalog.All<SharingRules>().FirstOrDefault() is not { } rules || !IsPaid(turn, rules, state))
            return;

        call.TellContextRewards(
            SharingFeature.ShareSymbol, turn.Grant([rules.RewardAfter(state.PaidPosts++)], turn.Player.Main));
    }

    /// <summary>Each moment at which the game offers to share pays for one post, so posts cannot be farmed.</summary>
    private static bool IsPaid(Turn turn, SharingRules rules, SharingState state)
    {
        var main = turn.Player.Main;
        return main.HasReached(rules.From) && state.PaidPosts < main.StagesCompleted + state.Arrivals;
    }

    public static void CollectFollowReward(GameCall call)
    {
        var turn = call.Turn;
        var kind = call.Form.Text("reward_type");
        var reward = FollowClaims.Claim(turn, kind);
        call.Tell("reward_type", kind);
        call.TellRewardList("rewards", turn.Grant([reward], turn.Player.Main));
    }
}
