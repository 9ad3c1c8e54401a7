namespace Tickwork;

/// <summary>A static record that has a saved record to go with it.</summary>
public interface ISavedDataProvider
{
    /// <summary>A record with its defaults, not loaded yet; null from a host that keeps the player's state elsewhere.</summary>
    ISavedData? CreateSavedData(string savedId, ISerializer serializer);
}
