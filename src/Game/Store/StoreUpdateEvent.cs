namespace Game.Store;

/// <summary>Stand-in: news of one store. It only says which.</summary>
public readonly record struct StoreUpdateEvent(string key);
