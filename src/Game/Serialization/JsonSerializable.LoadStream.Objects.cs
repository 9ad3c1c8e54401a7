/*
 * Creates and fills single objects, and converts single values, for the whole stream.
 * CreateElemType makes new elements: a dictionary meant for a serializable type goes through
 * CreateObject and LoadInto, anything else through TryConvert. Objects that exist already are
 * filled in place by InternalSerialize. Both ways end in SerializeWith, which swaps curDict and
 * lets the object read its own fields.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Serialization;

public static partial class JsonSerializable
{
    public sealed partial class LoadStream
    {
        bool IStreamSerializer.Serialize<T>(string key, ref T value)
        {
            if (!curDict.TryGetValue(key, out var node))
                return false;
            // An explicit null clears the field and counts as loaded, while an absent key leaves
            // it as it was.
            if (node is null)
                return Store(out value, null!);
            if (value is not null)
                return InternalSerialize(key, node, ref value);

            // If nothing can be created the field stays null, and the answer is false.
            value = (CreateElemType(TypeTraits.Of(typeof(T)), node, out var created) ? (T)created : null)!;
            return value is not null;
        }

        public bool SerializeInline<T>(string key, ref T value) where T : ISerializable
        {
            // Unlike Serialize, this never creates or clears: a missing or null node leaves the
            // object as it was.
            if (value is not null)
                return GetValue(key) is { } node && InternalSerialize(key, node, ref value);

            Log.Error("Cannot deserialize into null value when type doesn't conform to new()");
            return false;
        }

        /// <summary>Loads <paramref name="obj"/> from another dictionary, and then goes on with the current one.</summary>
        public void SerializeWith<T>(ref T obj, IDictionary<string, object?> dict) where T : ISerializable
        {
            // Kept for the finally, so that the parent's remaining fields are read from its own
            // dictionary even after a child has thrown.
            var outer = curDict;
            curDict = dict;
            try
            {
                obj.Serialize(this);
            }
            finally
            {
                curDict = outer;
            }
        }

        /// <summary>The node under the key if it is a <typeparamref name="T"/>; a node of another kind is an error.</summary>
        public T? ExtractKey<T>(string key) where T : class
        {
            var node = GetValue(key);
            // Absent and null both give null without a report; only a node of another kind is
            // logged.
            if (node is not (null or T))
                LogMismatch(key, typeof(T), node);
            return node as T;
        }

        private bool InternalSerialize<T>(string key, object node, ref T value) where T : ISerializable
        {
            if (node is not IDictionary<string, object?> dict)
            {
                LogMismatch(key, typeof(T), node);
                return false;
            }
            SerializeWith(ref value, dict);
            return true;
        }

        private void LoadInto(object element, IDictionary<string, object?> dict)
        {
            // The cast keeps the same reference, or the same box for a struct, so the fields land
            // in the object that the caller holds.
            var serializable = (ISerializable)element;
            SerializeWith(ref serializable, dict);
        }

        private bool CreateElemType(TypeTraits element, object data, [NotNullWhen(true)] out object? target)
        {
            var type = element.Type;
            if (element.IsSerializable && data is IDictionary<string, object?> dict)
            {
                target = CreateObject(type, dict);
                if (target is not null)
                    LoadInto(target, dict);
                return target is not null;
            }

            if (TryConvert(type, data, out target))
                return true;
            Log.Error($"List derserialization error, type {type.Name} != type {data.GetType().Name}");
            return false;
        }

        private object? CreateObject(Type type, IDictionary<string, object?> dict)
        {
            foreach (var factory in _factories)
            {
                // The first factory that accepts the type has the last word: if its TryCreate
                // gives null, neither a later factory nor the constructor is tried.
                if (factory.CanCreate(type))
                    return factory.TryCreate(type, dict);
            }
            // A partial record can update an object that exists but does not bring a new one into
            // being.
            return IsPartial(dict) ? null : CreateInstance(type);
        }

        private static object? CreateInstance(Type type)
        {
            try
            {
                // Constructors that are not public count too. An exception thrown inside the
                // constructor is not caught here and reaches the caller.
                return Activator.CreateInstance(type, nonPublic: true);
            }
            catch (MissingMethodException)
            {
                Log.Error($"Derserialization error, type {type.Name} has no empty constructor.");
                return null;
            }
        }

        /// <summary>
        /// A long 3 for an int takes the primitive branch, but the text "3" for an int gives false,
        /// because string is not a primitive type. An enum takes a number or a name, and Enum.Parse
        /// throws on an unknown name.
        /// </summary>
        private static bool TryConvert(Type type, object data, [NotNullWhen(true)] out object? value)
        {
            var dataType = data.GetType();
            if (dataType == type || type == typeof(object))
                value = data;
            else if (type.IsPrimitive && dataType.IsPrimitive)
                value = Node.ToPrimitive(data, type);
            else if (type.IsEnum)
                value = dataType.IsPrimitive ? Node.ToEnum(data, type) : Enum.Parse(type, Node.ToText(data)!);
            else
                value = null;
            return value is not null;
        }

        private static void LogMismatch(string key, Type expected, object node) =>
            Log.Error($"Could not match data ({key}) to field: {expected.Name} != {node.GetType().Name}");
    }
}
