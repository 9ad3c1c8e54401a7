/*
 * Tells the client which ads and boosts each of the player's operations offers, and sees to it
 * that a floating ad is waiting where one is due. Describe writes one record per offer to the
 * operation's replica and leaves out what is not open. Log-in and the start of a stage both lead
 * to OnStageBegan, which creates a missing floating ad through AdTimes. The claims themselves are
 * handled by AdRequests, which moves on the ready times that are described here.
 */
using Backend.GameServer.Replies;
using Backend.GameServer.State;

namespace Backend.GameServer.Ads;

/// <summary>What an operation offers for watching an ad.</summary>
internal sealed class AdFeature : Feature
{
    public override void Map(GameRoutes routes) => AdRequests.Map(routes);

    public override void Describe(Turn turn, Replicas replicas)
    {
        foreach (var operation in turn.Player.Operations)
            Describe(turn, operation, replicas.Of(operation));
    }

    /// <summary>Begins what the definitions have opened since the last log-in.</summary>
    public override void OnLogIn(Turn turn) => turn.Player.Operations.ForEach(operation => OnStageBegan(turn, operation));

    public override void OnStageBegan(Turn turn, Operation operation)
    {
        // An ad that exists keeps its id and its wait; without this check, each log-in would start
        // the wait again. Where floating ads are not open yet, RenewFloatingAd does nothing and
        // the ad stays null until a later call.
        if (operation.FloatingAd is null)
            turn.RenewFloatingAd(operation);
    }

    public override void ErasePersonalData(Turn turn) { }

    private static void Describe(Turn turn, Operation operation, Replica replica)
    {
        var ads = operation.Definition.Ads;
        if (operation.IfOpen(ads.Reentry) is { } reentry)
        {
            var offer = new { multiplier = reentry.Multiplier, min_seconds_away = reentry.MinSecondsAway };
            replica.Set(new { reentry_boost = offer });
        }

        // Described before it is allowed too: the client's simulation takes its boost from the operation's first record.
        if (ads.Boost is { } boost)
        {
            replica.Set(new
            {
                boost = new
                {
                    allowed = operation.HasReached(boost.From),
                    end_at = operation.BoostEndsAt,
                    increment = boost.Increment,
                    max = boost.Max,
                    multiplier = boost.Multiplier,
                },
            });
        }

        if (operation.IfOpen(ads.Direct) is { } direct)
        {
            object[] rewards = [direct.Pay.In(operation.Stage).Record()];
            replica.Set(new { direct_reward_ad = new { rewards, respawn_in = turn.SecondsUntil(operation.DirectAdReadyAt) } });
        }

        // Both are needed: the offer comes from the definitions, the ad from the player's state.
        // Only the id and the ready time were fixed when the ad was made; the reward is worked out
        // anew for the current stage. The multiplier is sent beside it, because CollectFloating
        // applies it only if the form asks for it.
        if (operation.IfOpen(ads.Floating) is { } floating && operation.FloatingAd is { } ad)
        {
            replica.Set(new
            {
                floating_ad = new
                {
                    id = ad.Id,
                    name = floating.Name[turn.Language],
                    agent_id = floating.VisitorIn(operation.StageIndex).Id,
                    respawn_in = turn.SecondsUntil(ad.ReadyAt),
                    show_popup = true,
                    duration = floating.Duration,
                    delay = floating.Delay,
                    rewards = new[] { floating.Pay.In(operation.Stage).Record() },
                    multiplier = floating.Multiplier,
                },
            });
        }
    }
}
