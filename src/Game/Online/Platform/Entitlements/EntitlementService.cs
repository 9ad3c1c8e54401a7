namespace Game.Online.Platform.Entitlements;

/// <summary>Stand-in: what the player is entitled to claim. It offers no request yet.</summary>
public sealed class EntitlementService;
