/*
 * Reduces each kind of field to a form that a tree can hold and passes it to Write, which the
 * derived stream supplies. Numbers, flags and strings go in as they are, vectors, rectangles and
 * colours become float arrays, and dates become text. Objects end in InternalSerialize, and lists
 * and arrays in SerializeListInternal, so nesting is decided by the derived stream. The ref
 * parameters come from the interface, which loading shares; nothing here assigns to them.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace Game.Serialization;

/// <summary>What the two save streams share: the form that each kind of field is saved in.</summary>
public abstract class SavingStream<TSelf> : ClassPool<TSelf>, IStreamSerializer where TSelf : SavingStream<TSelf>, new()
{
    public bool isSaving => true;
    /// <summary>
    /// Bindings that only load test this and write nothing here, as SerializeTimestamp does.
    /// </summary>
    public bool isLoading => false;
    public ListMode Mode => ListMode.kRead;

    public abstract bool HasKey(string key);

    public abstract object? GetValue(string key);

    /// <summary>
    /// Goes to Write without conversion: a Vector2 passed in here is stored as a Vector2, not as
    /// floats.
    /// </summary>
    public void SetValue(string key, object? value) => Write(key, value);

    public bool Serialize(string key, ref bool value) => Write(key, value);

    public bool Serialize(string key, ref int value) => Write(key, value);

    public bool Serialize(string key, ref long value) => Write(key, value);

    public bool Serialize(string key, ref ulong value) => Write(key, value);

    public bool Serialize(string key, ref float value) => Write(key, value);

    public bool Serialize(string key, ref double value) => Write(key, value);

    /// <summary>
    /// The round-trip format keeps the full precision and the kind of the date, and reads the same
    /// in every culture.
    /// </summary>
    public bool Serialize(string key, ref DateTime value) => Write(key, value.ToString("O", CultureInfo.InvariantCulture));

    /// <summary>
    /// Only its position tells what a number means, so this order must match the one that loading
    /// expects.
    /// </summary>
    public bool Serialize(string key, ref Rect value) => WriteFloats(key, value.X, value.Y, value.Width, value.Height);

    public bool Serialize(string key, ref Vector2 value) => WriteFloats(key, value.X, value.Y);

    public bool Serialize(string key, ref Vector3 value) => WriteFloats(key, value.X, value.Y, value.Z);

    public bool Serialize(string key, ref Vector4 value) => WriteFloats(key, value.X, value.Y, value.Z, value.W);

    public bool Serialize(string key, ref Color value) => WriteFloats(key, value.R, value.G, value.B, value.A);

    public bool Serialize(string key, ref Quaternion value) => WriteFloats(key, value.X, value.Y, value.Z, value.W);

    // As in the interface: these take fields of either nullability.
#nullable disable annotations
    public bool Serialize(string key, ref string value) => Write(key, value);

    /// <summary>
    /// Takes the text as it is now; later changes to the builder do not reach the tree. A null
    /// builder is written as null.
    /// </summary>
    public bool Serialize(string key, ref StringBuilder value) => Write(key, value?.ToString());

    public abstract bool Serialize(string key, ref IDictionary<string, object> value);

    public abstract bool Serialize(string key, ref Gradient value);

    public bool Serialize<T>(string key, ref T value) where T : class, ISerializable, new() => InternalSerialize(key, value);

    /// <summary>
    /// A struct is boxed here, so whatever its Serialize changes in itself is changed in the copy
    /// and lost.
    /// </summary>
    public bool SerializeInline<T>(string key, ref T value) where T : ISerializable => InternalSerialize(key, value);

    public bool SerializeList<TList>(string key, ref TList value) where TList : IList, new() =>
        SerializeListInternal(key, value);

    /// <summary>
    /// An array is an IList too, so it takes the same path as a list.
    /// </summary>
    public bool SerializeArray<T>(string key, ref T[] value) => SerializeListInternal(key, value);

    public abstract bool SerializeDictionary<T>(string key, ref Dictionary<string, T> value);

    public abstract bool SerializeILL<T>(string key, ref LinkedList<T> value) where T : ClassPool<T>, new();
#nullable restore annotations

    /// <summary>
    /// Being private protected and abstract, this can be implemented only by classes in this
    /// assembly.
    /// </summary>
    private protected abstract bool Write<T>(string key, T value);

    private protected abstract bool InternalSerialize(string key, ISerializable? value);

    private protected abstract bool SerializeListInternal(string key, IList? list);

    /// <summary>
    /// The params array is new for each call, so the tree does not share it with the field.
    /// </summary>
    private bool WriteFloats(string key, params float[] floats) => Write(key, floats);
}
