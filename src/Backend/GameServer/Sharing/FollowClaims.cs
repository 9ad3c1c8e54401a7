using System.Globalization;
using Backend.Definitions;
using Backend.GameServer.Rules;
using Backend.Http;
using Backend.Platform;

namespace Backend.GameServer.Sharing;

/// <summary>Claims of follow rewards. Each is paid once, whether the game server or the platform is asked for it.</summary>
internal static class FollowClaims
{
    private const string GiftContext = "socialreward";

    public static void Map(PlatformRoutes routes) => routes.Post("/object/social_rewards/{player}/claim", ClaimOnPlatform);

    /// <summary>Marks the reward with that id as claimed, or refuses. The caller grants it.</summary>
    public static Reward Claim(Turn turn, string id)
    {
        var follow = turn.Catalog.Named<FollowReward>(id)
            ?? throw Refusal.NotFound($"Nothing is offered for {Refusal.Quote(id)}.");
        var followed = turn.Player.State<SharingState>().Followed;
        if (followed.Contains(id))
            throw new Refusal(400, "AlreadyClaimedError", "This reward has been claimed already.");

        followed.Add(id);
        return follow.Reward;
    }

    /// <summary>Pays all of the rewards in one realtime grant, or none of them.</summary>
    private static object ClaimOnPlatform(PlatformCall call)
    {
        var ids = call.Request.Json<ClaimRequest>().social_rewards;
        if (ids is [] || ids.Exists(string.IsNullOrEmpty))
            throw Refusal.Malformed("\"social_rewards\" must be a list of one or more ids.");

        long contextId = 0;
        call.WithPlayer(turn =>
        {
            contextId = turn.Player.NewId();
            turn.SendGift(GiftContext, contextId, ids.ConvertAll(id => Claim(turn, id)));
        });
        return new
        {
            views = ids.Select(id => new { id, state = "claimed" }),
            context_id = contextId.ToString(CultureInfo.InvariantCulture),
        };
    }

    private sealed record ClaimRequest(List<string> social_rewards);
}
