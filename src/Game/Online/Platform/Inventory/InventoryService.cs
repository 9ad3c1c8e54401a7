namespace Game.Online.Platform.Inventory;

/// <summary>Stand-in: the currencies and items that the platform keeps. It offers no request yet.</summary>
public sealed class InventoryService;
