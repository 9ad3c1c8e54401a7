namespace Game.Purchasing;

/// <summary>Stand-in: chooses the way that a purchase takes. Nothing can be bought yet.</summary>
public sealed class PurchaseService : Online.GameServer.Purchasing.PurchaseService;
