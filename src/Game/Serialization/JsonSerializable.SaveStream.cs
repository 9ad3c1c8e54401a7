/*
 * Builds the tree by handing itself to an object's Serialize, which calls back once for each
 * field. Init must come first, since reads and writes all go to the dictionary in curDict. For a
 * nested object or dictionary, Fill puts a new dictionary in curDict, runs the nested writes and
 * then restores the outer one, so a single stream serves every depth. The returned bool says
 * whether the key was written.
 */
using System.Collections;

namespace Game.Serialization;

public static partial class JsonSerializable
{
    /// <summary>
    /// Copies fields into a data tree. Null objects and lists are left out, and lists of plain values are shared with the tree
    /// instead of copied.
    /// </summary>
    public sealed class SaveStream : SavingStream<SaveStream>
    {
        /// <summary>The dictionary that is being filled.</summary>
        public Dictionary<string, object?> curDict { get; private set; } = null!;

        public void Init(Dictionary<string, object?> dict) => curDict = dict;

        /// <summary>
        /// Drops the tree, so that a stream waiting in the pool does not keep it alive.
        /// </summary>
        public override void OnRecycle() => curDict = null!;

        public override bool HasKey(string key) => curDict.ContainsKey(key);

        /// <summary>
        /// Throws for a key that has not been written, so ask HasKey first.
        /// </summary>
        public override object? GetValue(string key) => curDict[key];

        /// <summary>
        /// A null dictionary is written as a null entry, unlike a null object, whose key is
        /// missing.
        /// </summary>
        public override bool Serialize(string key, ref IDictionary<string, object?>? value) => Write(key, value);

        /// <summary>
        /// Two flat lists, alpha keys first: two numbers for each alpha key, four for each colour
        /// key. Alpha 1 at time 0 and 0.5 at time 1 become [0, 1, 1, 0.5].
        /// </summary>
        public override bool Serialize(string key, ref Gradient? value) => value is not null && Write(key, new List<List<float>>
        {
            value.AlphaKeys.SelectMany(k => new[] { k.Time, k.Alpha }).ToList(),
            value.ColorKeys.SelectMany(k => new[] { k.Time, k.Color.R, k.Color.G, k.Color.B }).ToList(),
        });

        public override bool SerializeDictionary<T>(string key, ref Dictionary<string, T>? value) =>
            Write(key, value is null ? null : Fill(value, static (stream, entries) => stream.SerializeEntries(entries)));

        public override bool SerializeILL<T>(string key, ref LinkedList<T>? value)
        {
            // An empty linked list is left out just as null is, while SerializeListInternal does
            // write an empty list.
            if (value is not { Count: > 0 })
                return false;
            // ToArray serializes the elements now; a lazy query would read them only when the tree
            // is walked.
            if (TypeTraits.Of(typeof(T)).IsSerializable)
                return Write(key, value.Cast<ISerializable>().Select(SerializeNested).ToArray());

            Log.Error("Cannot serialize LinkedList<T> of non JsonSerializable types");
            return false;
        }

        public Dictionary<string, object?> SerializeNested(ISerializable obj) =>
            Fill(obj, static (stream, obj) => obj.Serialize(stream));

        private protected override bool Write<T>(string key, T value)
        {
            // The indexer replaces, so a key that is written twice keeps the last value.
            curDict[key] = value;
            return true;
        }

        private protected override bool InternalSerialize(string key, ISerializable? value) =>
            value is not null && Write(key, SerializeNested(value));

        private protected override bool SerializeListInternal(string key, IList? list)
        {
            if (list is null)
                return false;
            // A null element stays in the list as null, so that the ones after it keep their
            // index.
            return TypeTraits.ElementsOf(list).IsSerializable
                ? Write(key, list.Cast<ISerializable?>().Select(obj => obj is null ? null : SerializeNested(obj)).ToList())
                : Write(key, list);
        }

        private void SerializeEntries<T>(Dictionary<string, T> entries)
        {
            // The form follows the declared T and not each value's own type, so one lookup serves
            // all entries.
            var traits = TypeTraits.Of(typeof(T));
            foreach (var (key, value) in entries)
            {
                // The first two branches leave out the key of a null value; the last one writes it
                // with null.
                if (traits.IsSerializable)
                    InternalSerialize(key, (ISerializable?)value);
                else if (traits.IsList)
                    SerializeListInternal(key, (IList?)value);
                else
                    Write(key, value);
            }
        }

        /// <summary>A new dictionary with whatever <paramref name="write"/> writes to this stream.</summary>
        private Dictionary<string, object?> Fill<T>(T source, Action<SaveStream, T> write)
        {
            // Each nested call keeps its caller's dictionary in this local, so the call stack
            // remembers the way back up.
            var outer = curDict;
            curDict = [];
            try
            {
                write(this, source);
                // The result is read before the finally block runs, so this is still the new
                // dictionary.
                return curDict;
            }
            finally
            {
                // Also runs when a nested Serialize throws, or later writes would land in the
                // inner dictionary.
                curDict = outer;
            }
        }
    }
}
