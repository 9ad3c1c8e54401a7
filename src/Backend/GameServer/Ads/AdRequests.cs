/*
 * Handles the requests to renew a floating ad and to collect a floating or a direct one. Both
 * collecting methods look up the open offer, work out its pay for the operation's current stage
 * and pass it to Collect, which checks the wait and grants the reward. Only after that do they set
 * the next wait, so a refused claim leaves the old one running.
 */
using Backend.Definitions;
using Backend.GameServer.Rules;
using Backend.Http;

namespace Backend.GameServer.Ads;

/// <summary>The two ads that pay a reward. Each starts its wait again as it pays, so it cannot pay twice.</summary>
internal static class AdRequests
{
    public static void Map(GameRoutes routes)
    {
        // Replaces even an ad that is ready, with a new id and a full wait.
        routes.Post("idle/floating_ad", call => call.Turn.RenewFloatingAd(call.Operation));
        routes.Post("idle/collect_floating_ad", CollectFloating);
        routes.Post("idle/collect_ad", CollectDirect);
    }

    private static void CollectFloating(GameCall call)
    {
        var operation = call.Operation;
        if (operation.IfOpen(operation.Definition.Ads.Floating) is not { } offer || operation.FloatingAd is not { } ad)
            throw Refusal.Conflict("This operation has no floating ad.");

        Collect(call, ad.ReadyAt, offer.Pay.In(operation.Stage, call.Form.Flag("multiplier") ? offer.Multiplier : 1));
        call.Turn.RenewFloatingAd(operation);
    }

    private static void CollectDirect(GameCall call)
    {
        var operation = call.Operation;
        var offer = operation.IfOpen(operation.Definition.Ads.Direct)
            ?? throw Refusal.Conflict("This operation has no reward ad.");
        Collect(call, operation.DirectAdReadyAt, offer.Pay.In(operation.Stage));
        operation.DirectAdReadyAt = call.Turn.Now + offer.Respawn;
    }

    private static void Collect(GameCall call, double readyAt, Reward reward)
    {
        // Throws before anything is granted, which also keeps the callers from renewing the wait.
        if (!Countdown.HasEnded(readyAt, call.Turn.Now))
            throw Refusal.Conflict($"This ad is not ready for another {readyAt - call.Turn.Now:F0} seconds.");

        call.TellRewardList("rewards", call.Turn.Grant([reward], call.Operation));
    }
}
