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
}
