namespace Game.Online.GameServer;

/// <summary>Stand-in: passes on the rewards that the server grants. It hears of none.</summary>
public sealed class GrantableClaimDispatcher;
