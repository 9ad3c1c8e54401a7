using Backend.GameServer.State;

namespace Backend.GameServer.Ads;

/// <summary>When the ads of an operation come round.</summary>
internal static class AdTimes
{
    /// <summary>Starts the wait for the next floating ad, if those have begun.</summary>
    public static void RenewFloatingAd(this Turn turn, Operation operation)
    {
        if (operation.IfOpen(operation.Definition.Ads.Floating) is { } offer)
            operation.FloatingAd = new FloatingAd(turn.Player.NewId(), turn.Now + offer.Respawn);
    }

    /// <summary>After the clock was set back, no wait and no boost lasts longer than it ever could.</summary>
    public static void LimitAdTimes(this Turn turn, Operation operation)
    {
        var ads = operation.Definition.Ads;
        if (operation.BoostEndsAt is { } end)
            operation.BoostEndsAt = Math.Min(end, turn.Now + (ads.Boost?.Max ?? 0));
        operation.DirectAdReadyAt = Math.Min(operation.DirectAdReadyAt, turn.Now + (ads.Direct?.Respawn ?? 0));
        if (operation.FloatingAd is null || operation.FloatingAd.ReadyAt > turn.Now + ads.Floating?.Respawn)
            turn.RenewFloatingAd(operation);
    }
}
