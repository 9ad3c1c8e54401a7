/*
 * Accepts every write and delete without keeping anything, and answers each read with false and a
 * null record, so a world built on it never finds saved data.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tickwork.Tests;

/// <summary>A serializer for worlds that are never opened again.</summary>
public sealed class NoStorage : ISerializer
{
    public void MarkDirty<T>(string savedId, T record) where T : class { }
    public void SerializeDirty() { }
    public void Serialize<T>(string savedId, T record) where T : class { }
    public void Delete(string savedId) { }

    public bool Deserialize<T>(string savedId, [NotNullWhen(true)] out T? record) where T : class
    {
        record = null;
        return false;
    }
}
