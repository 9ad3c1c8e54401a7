using Game.Online.Platform.Payments;

namespace Game.Store;

/// <summary>A new view of the store that <paramref name="key"/> stands for.</summary>
/// <param name="firstTime">No view was held for this key before.</param>
public readonly record struct StoreUpdateEvent(string key, PlayerStoreView store, bool firstTime);
