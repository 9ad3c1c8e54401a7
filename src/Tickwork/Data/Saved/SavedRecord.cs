using System.Text.Json.Serialization;

namespace Tickwork;

/// <summary>
/// A saved record that a serializer keeps under an id; without a serializer it lives in memory only.
/// What is written are the properties that carry a <see cref="JsonPropertyNameAttribute"/>.
/// </summary>
public abstract class SavedRecord(string savedId, ISerializer? serializer) : ISavedData
{
    public virtual GameStateChange statesToDeleteSavedDataOn => GameStateChange.None;

    public abstract void Load();

    public virtual void Save() => serializer?.MarkDirty(savedId, this);

    public virtual void Delete() => serializer?.Delete(savedId);

    public abstract void Reset();

    /// <summary>The record as it was last written, if it ever was.</summary>
    protected T? Stored<T>() where T : SavedRecord =>
        serializer is not null && serializer.Deserialize(savedId, out T? stored) ? stored : null;
}
