using System.Collections;
using System.Text;

namespace Game.Serialization;

/// <summary>
/// Binds the fields of an <see cref="ISerializable"/> to keys. Every binding answers whether the stream handled the key: it
/// loaded a value, wrote one, or applied a deletion. A load leaves a field alone when its key is absent.
/// </summary>
public interface IStreamSerializer
{
    bool isSaving { get; }
    bool isLoading { get; }

    /// <summary>The raw node under the key.</summary>
    object? GetValue(string key);

    void SetValue(string key, object? value);

    bool HasKey(string key);

    ListMode Mode { get; }

    // A ref parameter would demand one nullability of every field; whether null can arrive is for each data class to say.
#nullable disable annotations
    bool Serialize(string key, ref IDictionary<string, object> value);
    bool Serialize(string key, ref bool value);
    bool Serialize(string key, ref int value);
    bool Serialize(string key, ref long value);
    bool Serialize(string key, ref ulong value);
    bool Serialize(string key, ref float value);
    bool Serialize(string key, ref double value);
    bool Serialize(string key, ref string value);
    bool Serialize(string key, ref StringBuilder value);
    bool Serialize(string key, ref DateTime value);
    bool Serialize(string key, ref Rect value);
    bool Serialize(string key, ref Vector2 value);
    bool Serialize(string key, ref Vector3 value);
    bool Serialize(string key, ref Vector4 value);
    bool Serialize(string key, ref Color value);
    bool Serialize(string key, ref Quaternion value);
    bool Serialize(string key, ref Gradient value);

    /// <summary>A nested object that a load creates when the field is empty.</summary>
    bool Serialize<T>(string key, ref T value) where T : class, ISerializable, new();

    /// <summary>A nested object that its owner always has.</summary>
    bool SerializeInline<T>(string key, ref T value) where T : ISerializable;

    /// <summary>A generic list of plain values or of objects.</summary>
    bool SerializeList<TList>(string key, ref TList value) where TList : IList, new();

    bool SerializeArray<T>(string key, ref T[] value);

    bool SerializeDictionary<T>(string key, ref Dictionary<string, T> value);

    /// <summary>An intrusive linked list: its elements are pooled, and their own pool nodes are its nodes.</summary>
    bool SerializeILL<T>(string key, ref LinkedList<T> value) where T : ClassPool<T>, new();
}
