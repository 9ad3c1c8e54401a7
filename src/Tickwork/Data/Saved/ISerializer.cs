using System.Diagnostics.CodeAnalysis;

namespace Tickwork;

/// <summary>Keeps saved records between runs.</summary>
public interface ISerializer
{
    /// <summary>Notes that a record has to be written soon, with the values it has by then.</summary>
    void MarkDirty<T>(string savedId, T record) where T : class;

    void SerializeDirty();
    void Serialize<T>(string savedId, T record) where T : class;
    bool Deserialize<T>(string savedId, [NotNullWhen(true)] out T? record) where T : class;
    void Delete(string savedId);
}
