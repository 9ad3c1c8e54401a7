namespace Game.Online.GameServer.Purchasing;

/// <summary>Stand-in: carries a purchase from the platform to the game server. It offers no request yet.</summary>
public abstract class PurchaseService;
