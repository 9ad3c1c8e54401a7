/*
 * Reads a data tree into the fields of live objects. After Init, an object's Serialize method
 * calls one overload per field, which looks its key up in curDict, checks the shape, converts
 * through Node and assigns with Store. The answer tells whether the field was set. Nested objects
 * and collections move curDict to their own node and return to the same overloads, while Mode
 * tells collections what to do with elements they already hold.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace Game.Serialization;

public static partial class JsonSerializable
{
    /// <summary>
    /// Fills objects from a data tree. A key that is absent or a node of the wrong shape leaves its field alone, which is what
    /// lets a server send partial records; a value that cannot be converted throws.
    /// </summary>
    public sealed partial class LoadStream : ClassPool<LoadStream>, IStreamSerializer
    {
        /// <summary>
        /// Asked in order of registration, so the earlier of two factories wins a type that both
        /// accept.
        /// </summary>
        private readonly List<ISerializableFactory> _factories = [];

        /// <summary>The dictionary of the object that is being loaded.</summary>
        public IDictionary<string, object?> curDict { get; private set; } = null!;

        public ListMode Mode { get; private set; }
        public bool isSaving => false;
        public bool isLoading => true;

        public void Init(IDictionary<string, object?> dict, ListMode m)
        {
            curDict = dict;
            Mode = m;
            // Factories belong to one use of the stream, so they have to be registered after Init;
            // those added before are lost.
            _factories.Clear();
        }

        public override void OnRecycle() => curDict = null!;

        public void RegisterISerializableFactory(ISerializableFactory factory) => _factories.Add(factory);

        public void DeregisterISerializableFactory(ISerializableFactory factory) => _factories.Remove(factory);

        public bool HasKey(string key) => curDict.ContainsKey(key);

        /// <summary>
        /// An absent key and a null node look the same here; HasKey tells them apart.
        /// </summary>
        public object? GetValue(string key) => curDict.TryGetValue(key, out var node) ? node : null;

        public void SetValue(string key, object? value) => Log.Error("Set value called on load");

        /// <summary>
        /// The field receives the node itself and not a copy, so a later change to one shows in the
        /// other.
        /// </summary>
        public bool Serialize(string key, ref IDictionary<string, object?>? value) =>
            GetValue(key) is IDictionary<string, object?> node && Store(out value, node);

        public bool Serialize(string key, ref bool value) => HasScalar(key, out var node) && Store(out value, Node.ToBool(node));

        public bool Serialize(string key, ref int value) => HasScalar(key, out var node) && Store(out value, Node.ToInt(node));

        public bool Serialize(string key, ref long value) => HasScalar(key, out var node) && Store(out value, Node.ToLong(node));

        public bool Serialize(string key, ref ulong value) =>
            HasScalar(key, out var node) && Store(out value, Node.ToULong(node));

        public bool Serialize(string key, ref float value) =>
            HasScalar(key, out var node) && Store(out value, Node.ToFloat(node));

        public bool Serialize(string key, ref double value) =>
            HasScalar(key, out var node) && Store(out value, Node.ToDouble(node));

        public bool Serialize(string key, ref string? value) =>
            HasScalar(key, out var node) && Store(out value, Node.ToText(node));

        /// <summary>
        /// A null that passes HasScalar sets the field to null instead of adding nothing to a
        /// builder.
        /// </summary>
        public bool Serialize(string key, ref StringBuilder? value) =>
            HasScalar(key, out var node) && Store(out value, node is null ? null : (value ?? new()).Append(Node.ToText(node)));

        public bool Serialize(string key, ref DateTime value)
        {
            if (Node.ToText(GetValue(key)) is not { } text)
                return false;
            try
            {
                // "O" is the round-trip format, and RoundtripKind keeps the kind, UTC or local,
                // that the text states. Text in another format is only warned about, and the field
                // keeps its value.
                value = DateTime.ParseExact(text, "O", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);
                return true;
            }
            catch (FormatException error)
            {
                Log.Warning($"DateTime could not deserialize: {text}  {error.Message}");
                return false;
            }
        }

        public bool Serialize(string key, ref Rect value) =>
            HasFloats(key, 4, out var v) && Store(out value, new Rect(v.X, v.Y, v.Z, v.W));

        public bool Serialize(string key, ref Vector2 value) => HasFloats(key, 2, out var v) && Store(out value, v.AsVector2());

        public bool Serialize(string key, ref Vector3 value) => HasFloats(key, 3, out var v) && Store(out value, v.AsVector3());

        public bool Serialize(string key, ref Vector4 value) => HasFloats(key, 4, out var v) && Store(out value, v);

        public bool Serialize(string key, ref Color value) =>
            HasFloats(key, 4, out var v) && Store(out value, Color.FromVector(v));

        public bool Serialize(string key, ref Quaternion value) =>
            HasFloats(key, 4, out var v) && Store(out value, v.AsQuaternion());

        /// <summary>Reads only what <see cref="SaveStream"/> writes: lists of floats, which JSON text never yields.</summary>
        public bool Serialize(string key, ref Gradient? value)
        {
            if (GetValue(key) is not IList lists || lists is not [IList<float> alphas, IList<float> colors])
                return false;
            // Keys lie flattened, alphas in twos and colours in fours: 4 alpha floats and 8 colour
            // floats make two keys of each. Five alpha floats are refused before the gradient is
            // touched.
            if (alphas.Count % 2 != 0 || colors.Count % 4 != 0)
                return false;

            value ??= new Gradient();
            value.AlphaKeys = [.. alphas.Chunk(2).Select(k => new Gradient.AlphaKey(k[0], k[1]))];
            value.ColorKeys = [.. colors.Chunk(4).Select(k => new Gradient.ColorKey(k[0], new Color(k[1], k[2], k[3])))];
            return true;
        }

        private bool HasScalar(string key, out object? node) => curDict.TryGetValue(key, out node) && Node.IsScalar(node);

        private bool HasFloats(string key, int count, out Vector4 floats)
        {
            // One Vector4 serves as the buffer for every size up to four: with a count of 2, X and
            // Y are filled and Z and W stay 0.
            floats = default;
            // The length has to match exactly, so three numbers do not fill a Vector4 and four do
            // not fill a Vector3.
            if (GetValue(key) is not IList nodes || nodes.Count != count)
                return false;

            for (var i = 0; i < count; i++)
            {
                // The buffer may be half filled by now, but the callers' && stops before Store, so
                // the field keeps its old value.
                if (!Node.IsScalar(nodes[i]))
                    return false;
                floats[i] = Node.ToFloat(nodes[i]);
            }
            return true;
        }

        /// <summary>
        /// Turns an assignment into an expression that is true, so that it can end an &amp;&amp;
        /// chain. The argument is converted before the call, so a conversion that throws leaves the
        /// field unchanged.
        /// </summary>
        private static bool Store<T>(out T field, T value)
        {
            field = value;
            return true;
        }
    }
}
