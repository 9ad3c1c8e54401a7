namespace Game.Online.Platform.Entitlements;

/// <summary>Stand-in: tells of new entitlements. It hears of none yet.</summary>
public sealed class EntitlementSubscriber;
