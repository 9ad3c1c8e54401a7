/*
 * Removes parts of a live object graph by running each object's own Serialize method against a
 * delete tree. DeleteChildMost hands the root to Visit, which either announces a deletion or,
 * through SerializeWith, points curDict at the matching subtree and lets the object call back into
 * this stream for its fields. Those calls look up their key in curDict, match list entries to live
 * elements through Node, and go deeper the same way. Visit detaches nothing itself: the method
 * that holds the reference clears the field or removes the element when the answer is true. Init
 * must come first, because the lookups read curDict.
 */
using System.Collections;
using System.Text;

namespace Game.Serialization;

public static partial class JsonSerializable
{
    /// <summary>
    /// Applies a delete tree, which mirrors the shape of its object. A leaf (a dictionary with nothing but an "id") means
    /// "delete this"; any other dictionary means "look inside".
    /// </summary>
    public sealed class DeleteStream : ClassPool<DeleteStream>, IStreamSerializer
    {
        private IDeleteListener? _deleteListener;

        /// <summary>The part of the tree that applies to the object being visited.</summary>
        public IDictionary<string, object?> curDict { get; private set; } = null!;

        /// <summary>
        /// Neither saving nor loading: a Serialize method that takes "not saving" to mean loading
        /// would go down the wrong branch here. Mode is what tells a deletion apart.
        /// </summary>
        public bool isSaving => false;
        public bool isLoading => false;
        public ListMode Mode => ListMode.kDelete;

        /// <summary>
        /// {} and {"id": 7} are leaves. {"id": 7, "items": [...]} is not, because its second key
        /// names something inside, and neither is {"items": [...]}, whose only key is not "id".
        /// </summary>
        public static bool IsLeafDictionary(IDictionary<string, object?> dict) =>
            dict.Count == 0 || (dict.Count == 1 && dict.ContainsKey("id"));

        public void Init(IDictionary<string, object?> dict) => curDict = dict;

        /// <summary>A stream has one listener; this replaces the one before.</summary>
        public void RegisterDeleteListener(IDeleteListener? listener) => _deleteListener = listener;

        /// <summary>
        /// Lets go of the tree and the listener, so that an idle stream does not keep them alive
        /// and its next user does not report to the previous listener.
        /// </summary>
        public override void OnRecycle()
        {
            curDict = null!;
            _deleteListener = null;
        }

        /// <summary>Applies the whole tree to <paramref name="obj"/>, which is itself deleted if the tree is a leaf.</summary>
        public void DeleteChildMost(ISerializable obj) => Visit(obj, curDict);

        /// <summary>
        /// Values cannot be read from a delete tree, so code that asks HasKey before GetValue stays
        /// clear of the exception.
        /// </summary>
        public bool HasKey(string key) => false;

        public object GetValue(string key) => throw NoValues();

        public void SetValue(string key, object? value) => throw NoValues();

        bool IStreamSerializer.Serialize<T>(string key, ref T value) => SerializeInline(key, ref value);

        public bool SerializeInline<T>(string key, ref T value) where T : ISerializable
        {
            // A field that is already null, or that the tree does not mention, is left alone.
            if (value is null || NodeAt(key) is not IDictionary<string, object?> entry)
                return false;
            // The field is cleared only for a leaf; after a look inside, the object stays. The
            // answer is true either way: it means that a node was applied, not that something was
            // deleted.
            if (Visit(value, entry))
                value = default!;
            return true;
        }

        public bool SerializeList<TList>(string key, ref TList value) where TList : IList, new() =>
            value is not null && DeleteFrom(value, NodeAt(key));

        public bool SerializeDictionary<T>(string key, ref Dictionary<string, T>? value)
        {
            if (value is null || NodeAt(key) is not IDictionary<string, object?> entries)
                return false;

            var traits = TypeTraits.Of(typeof(T));
            // Walks the names in the tree and not those in the dictionary, so removing from value
            // does not disturb the loop.
            foreach (var (name, node) in entries)
            {
                if (value.TryGetValue(name, out var element) && DeletesEntry(traits, element, node))
                {
                    // The declared element type must be deletable too, not just the element that
                    // happens to be stored.
                    if (element is IDeletable && traits.Type.IsAssignableTo(typeof(IDeletable)))
                        NotifyOfDelete(element);
                    value.Remove(name);
                }
            }
            return true;
        }

        public bool SerializeILL<T>(string key, ref LinkedList<T>? value) where T : ClassPool<T>, new()
        {
            // Entries find their elements by id, so a list whose elements are not identifiable is
            // left as it is.
            if (value is null || NodeAt(key) is not IList entries || !TypeTraits.Of(typeof(T)).IsIdentifiable)
                return false;

            foreach (var entry in entries.OfType<IDictionary<string, object?>>())
            {
                if (Node.FindMatch(value, entry) is { } element && Visit((ISerializable)element, entry))
                {
                    // Unlinked before it is recycled, or a live list would still hold an element
                    // that its pool may hand out again.
                    value.Remove(element.poolNode);
                    element.Recycle();
                }
            }
            return true;
        }

        // Plain values and arrays are never deleted.
        public bool Serialize(string key, ref IDictionary<string, object?>? value) => false;
        public bool Serialize(string key, ref bool value) => false;
        public bool Serialize(string key, ref int value) => false;
        public bool Serialize(string key, ref long value) => false;
        public bool Serialize(string key, ref ulong value) => false;
        public bool Serialize(string key, ref float value) => false;
        public bool Serialize(string key, ref double value) => false;
        public bool Serialize(string key, ref string? value) => false;
        public bool Serialize(string key, ref StringBuilder? value) => false;
        public bool Serialize(string key, ref DateTime value) => false;
        public bool Serialize(string key, ref Rect value) => false;
        public bool Serialize(string key, ref Vector2 value) => false;
        public bool Serialize(string key, ref Vector3 value) => false;
        public bool Serialize(string key, ref Vector4 value) => false;
        public bool Serialize(string key, ref Color value) => false;
        public bool Serialize(string key, ref Quaternion value) => false;
        public bool Serialize(string key, ref Gradient? value) => false;
        public bool SerializeArray<T>(string key, ref T[]? value) => false;

        private object? NodeAt(string key) => curDict.TryGetValue(key, out var node) ? node : null;

        private bool DeleteFrom(IList list, object? node)
        {
            if (node is not IList entries || !TypeTraits.ElementsOf(list).IsIdentifiable)
                return false;

            // With live ids [5, 7], the entry {"id": 7} removes the second element, {"id": 9}
            // matches nothing and is skipped, and {"id": 5, "items": [...]} only reaches into the
            // first.
            foreach (var entry in entries.OfType<IDictionary<string, object?>>())
            {
                if (Node.IndexOfMatch(list, entry) is not (>= 0 and var position))
                    continue;
                var element = (ISerializable)list[position]!;
                if (!Visit(element, entry))
                    continue;

                // Whoever was told of the deletion may have changed the list already.
                if (position < list.Count && ReferenceEquals(list[position], element))
                    list.RemoveAt(position);
                else
                    list.Remove(element);
            }
            return true;
        }

        /// <summary>
        /// Whether the node marks a dictionary's element itself; if it points inside the element, it is applied.
        /// </summary>
        private bool DeletesEntry(TypeTraits traits, object? element, object? node)
        {
            if (traits.IsList)
            {
                // A list inside a dictionary is only thinned out; it stays under its name even if
                // it ends up empty.
                if (element is IList list)
                    DeleteFrom(list, node);
                return false;
            }
            // A plain value has nothing inside to point at, so its name in the tree is enough,
            // whatever node stands there.
            if (!traits.IsSerializable)
                return true;
            // A null node deletes nothing, and a node that is not a dictionary fails the cast and
            // throws.
            if ((IDictionary<string, object?>?)node is not { } entry)
                return false;
            if (IsLeafDictionary(entry))
                return true;
            if (element is ISerializable serializable)
                SerializeWith(serializable, entry);
            return false;
        }

        /// <summary>Announces the deletion of <paramref name="obj"/> and answers true, or looks inside it.</summary>
        private bool Visit(ISerializable obj, IDictionary<string, object?> entry)
        {
            var leaf = IsLeafDictionary(entry);
            if (leaf)
                NotifyOfDelete(obj);
            else
                SerializeWith(obj, entry);
            return leaf;
        }

        private void SerializeWith(ISerializable obj, IDictionary<string, object?> dict)
        {
            // Calls nest as deep as the tree, so each level keeps its parent's dictionary here.
            // Without the finally, an exception in a child would leave the parent's node lost and
            // later keys looked up in the wrong place.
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

        /// <summary>
        /// The object hears of its deletion before the listener does, and both are told before the
        /// caller detaches it, so either may still find it in its collection.
        /// </summary>
        private void NotifyOfDelete(object deleted)
        {
            (deleted as IDeletable)?.AfterDelete();
            _deleteListener?.OnDeleted(deleted);
        }

        private static InvalidOperationException NoValues() => new("Getting Value in Delete Stream");
    }
}
