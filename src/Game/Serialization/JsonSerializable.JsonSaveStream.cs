/*
 * Builds JSON text by appending to one pooled StringBuilder while objects describe their fields.
 * Write is the hub: it picks a form by the value's runtime type and passes nested objects,
 * dictionaries and lists to methods that open a bracket, come back to Write for the members and
 * close the bracket again. An object's Serialize calls back into the stream in the same way, so
 * nesting in the data becomes nesting of calls. The text cannot be queried for keys or values, and
 * gradients and linked lists throw.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace Game.Serialization;

public static partial class JsonSerializable
{
    /// <summary>
    /// Writes fields straight out as compact JSON, without a tree in between: <see cref="Init"/>, the object's
    /// <c>Serialize</c>, <see cref="Conclude"/>, and then <see cref="ToString"/> before the stream goes back to its pool.
    /// </summary>
    /// <remarks>Every value is followed by a comma, and every closing bracket takes the last one back.</remarks>
    public sealed class JsonSaveStream : SavingStream<JsonSaveStream>
    {
        /// <summary>The brackets around the whole text.</summary>
        public enum JsonType
        {
            /// <summary>
            /// No brackets: Conclude only takes the last comma back, so a single field comes out as
            /// "a":1 with nothing around it.
            /// </summary>
            None,
            Array,
            Object,
        }

        private const uint DefaultFloatPrecision = 5;

        private StringBuilderPool.PooledStringBuilder? _pooledBuilder;
        private StringBuilder _builder = null!;
        private JsonType _jsonType;

        /// <summary>How many digits follow the point of a floating value.</summary>
        public uint FloatPrecision { get; set; } = DefaultFloatPrecision;

        public StringBuilder InternalStringBuilder => _builder;

        public void Init(JsonType jsonType)
        {
            // A second Init without a recycle keeps the same builder and empties it.
            // FloatPrecision is not touched here, so a value set earlier stays in force until
            // OnRecycle.
            _pooledBuilder ??= StringBuilderPool.LargeStaticPool.Spawn();
            _builder = _pooledBuilder.Builder.Clear();
            _jsonType = jsonType;
            if (jsonType == JsonType.Object)
                StartObject();
            else if (jsonType == JsonType.Array)
                StartArray();
        }

        public void Conclude()
        {
            if (_jsonType == JsonType.Object)
                EndObject();
            else if (_jsonType == JsonType.Array)
                EndArray();
            else
                TrimComma();
        }

        /// <summary>
        /// Once the stream is recycled there is no builder, and the answer is an empty text instead
        /// of an exception.
        /// </summary>
        public override string ToString() => _builder?.ToString() ?? "";

        public override void OnRecycle()
        {
            // Disposing gives the builder up, so a reference taken from InternalStringBuilder must
            // not be used past this point.
            _pooledBuilder?.Dispose();
            _pooledBuilder = null;
            _builder = null!;
            // Without this, the next user of the pooled stream would inherit the precision.
            FloatPrecision = DefaultFloatPrecision;
        }

        public override bool HasKey(string key) => false;

        public override object? GetValue(string key) => null;

        public override bool Serialize(string key, ref IDictionary<string, object?>? value) => WriteTree(key, value);

        public override bool Serialize(string key, ref Gradient? value) =>
            throw new NotSupportedException("Gradient Not Supported in Direct JSON Serialization");

        public override bool SerializeILL<T>(string key, ref LinkedList<T>? value) =>
            throw new NotSupportedException("LinkedList<T> llist Not Supported in Direct JSON Serialization");

        public override bool SerializeDictionary<T>(string? key, ref Dictionary<string, T>? value)
        {
            if (value is null)
                return AppendNull(key);

            AppendKey(key);
            StartObject();
            // Two entries grow to {"a":1,"b":2, before EndObject turns the last comma into the
            // bracket.
            foreach (var (name, entry) in value)
                Write(name, entry);
            EndObject();
            return AppendSeperator();
        }

        public void StartObject() => _builder.Append('{');

        public void StartArray() => _builder.Append('[');

        /// <summary>
        /// Adds no comma of its own. Nested values get theirs from AppendSeperator, while the
        /// outermost bracket, closed by Conclude, must have none.
        /// </summary>
        public void EndObject() => TrimComma().Append('}');

        public void EndArray() => TrimComma().Append(']');

        /// <summary>Elements of an array have a null key, which writes nothing.</summary>
        public StringBuilder AppendKey(string? key) =>
            key is null ? _builder : Json.Serializer.AppendString(_builder, key).Append(':');

        // Generic, so that the fields of a data class reach the text without being boxed.
        private protected override bool Write<T>(string? key, T value)
        {
            // The order of the cases matters: an ISerializable that is also a collection describes
            // itself as an object, and dictionaries are tested before lists. Whatever matches no
            // case goes to the general serializer.
            switch (value)
            {
                case null:
                    return AppendNull(key);
                case bool flag:
                    AppendKey(key).Append(flag ? "true" : "false");
                    break;
                case int number:
                    AppendKey(key).Concat(number);
                    break;
                case long number:
                    AppendKey(key).Concat(number);
                    break;
                case float number:
                    return AppendNumericValue(key, number);
                case double number:
                    return AppendNumericValue(key, number);
                case string text:
                    Json.Serializer.AppendString(AppendKey(key), text);
                    break;
                case ISerializable serializable:
                    return InternalSerialize(key, serializable);
                // WriteTree accepts only a Dictionary<string, object?>. A Dictionary<string, int>
                // met as a nested value throws, although SerializeDictionary can write it when
                // called for it directly.
                case IDictionary or IDictionary<string, object?>:
                    return WriteTree(key, value);
                case IList list:
                    return SerializeListInternal(key, list);
                case Enum member:
                    // An enum is written as its number: a member worth 2 in an int enum becomes a
                    // boxed int, and this second Write takes the int case.
                    return Write(key, Convert.ChangeType(member, member.GetTypeCode(), CultureInfo.InvariantCulture));
                default:
                    Json.Serializer.AppendValue(AppendKey(key), value, depth: 0);
                    break;
            }
            return AppendSeperator();
        }

        private protected override bool InternalSerialize(string? key, ISerializable? value)
        {
            if (value is null)
                return AppendNull(key);

            AppendKey(key);
            StartObject();
            value.Serialize(this);
            EndObject();
            return AppendSeperator();
        }

        private protected override bool SerializeListInternal(string? key, IList? list)
        {
            if (list is null)
                return AppendNull(key);

            AppendKey(key);
            StartArray();
            // Elements come out of IList as objects, so T is object here and the case is found
            // from the runtime type alone.
            for (var i = 0; i < list.Count; i++)
                Write(null, list[i]);
            EndArray();
            return AppendSeperator();
        }

        private bool WriteTree(string? key, object? tree)
        {
            // SerializeDictionary takes its dictionary by ref, which needs a variable of exactly
            // this type; other dictionary types are refused instead of copied.
            var dictionary = tree as Dictionary<string, object?>
                ?? throw new NotSupportedException("Serilization of non-Dictionary IDictionaries is not supported yet");
            return SerializeDictionary(key, ref dictionary);
        }

        private bool AppendNumericValue(string? key, double number)
        {
            // JSON has no number for NaN or infinity, so these are written as null. Floats arrive
            // here widened to double and follow the same rule.
            if (!double.IsFinite(number))
                return AppendNull(key);
            AppendKey(key).Concat(number, FloatPrecision);
            return AppendSeperator();
        }

        private bool AppendNull(string? key)
        {
            AppendKey(key).Append("null");
            return AppendSeperator();
        }

        /// <summary>
        /// Ends the writing of a value; its constant true is what the writing methods return as
        /// their own answer.
        /// </summary>
        private bool AppendSeperator()
        {
            _builder.Append(',');
            return true;
        }

        private StringBuilder TrimComma()
        {
            // Looks at the last character only. Right after an opening bracket there is no comma,
            // so empty collections come out as {} and [].
            if (_builder is [.., ','])
                _builder.Length--;
            return _builder;
        }
    }
}
