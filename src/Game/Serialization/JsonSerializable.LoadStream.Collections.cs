/*
 * Loads lists, arrays, dictionaries and pooled linked lists from nodes of the tree. An entry point
 * fetches its node, keeps the existing collection where it can, and either creates elements
 * through CreateElemType or loads entries into matching elements through LoadInto. Mode decides
 * what happens to elements that are already there; for lists, InternalSerializeList picks between
 * rebuilding, merging by id and soft replacement. Arrays ignore Mode and take the length of the
 * data.
 */
using System.Collections;

namespace Game.Serialization;

public static partial class JsonSerializable
{
    // A null entry names no element: lists and dictionaries skip it, arrays keep its place with the default value.
    public sealed partial class LoadStream
    {
        public bool SerializeList<TList>(string key, ref TList value) where TList : IList, new()
        {
            if (ExtractKey<IList>(key) is not { } entries)
                return false;

            // An existing list is filled in place, so others who hold it see the new content.
            var target = value ?? new TList();
            InternalSerializeList(entries, target);
            return Store(out value, target);
        }

        public bool SerializeArray<T>(string key, ref T[]? value)
        {
            if (ExtractKey<IList>(key) is not { } entries)
                return false;

            var element = TypeTraits.Of(typeof(T));
            // Three entries refill an existing array of three, but replace an array of two with a
            // new one.
            var target = value?.Length == entries.Count ? value : new T[entries.Count];
            for (var i = 0; i < target.Length; i++)
                target[i] = entries[i] is { } entry ? CreateArrayElement<T>(element, entry) : default!;
            return Store(out value, target);
        }

        public bool SerializeDictionary<T>(string key, ref Dictionary<string, T>? value)
        {
            if (!curDict.TryGetValue(key, out var node))
                return false;
            if (node is not IDictionary<string, object?> entries)
            {
                // A null or misshapen node, unlike an absent key, clears the field outside kMerge.
                // The answer is still false, since no entries were loaded.
                if (Mode != ListMode.kMerge)
                    value = null;
                return false;
            }

            value ??= [];
            if (Mode != ListMode.kMerge)
                value.Clear();

            var element = TypeTraits.Of(typeof(T));
            foreach (var (name, entry) in entries)
            {
                if (entry is null)
                    continue;
                // Conversion is tried first, then an update of the element already under the name,
                // which kMerge has kept, and creation last. An entry that cannot be created is
                // left out.
                if (TryConvert(element.Type, entry, out var converted))
                    value[name] = (T)converted;
                else if (value.TryGetValue(name, out var existing) && existing is not null)
                    value[name] = (T)UpdateEntry(name, entry, existing);
                else if (CreateElemType(element, entry, out var created))
                    value[name] = (T)created;
            }
            return true;
        }

        public bool SerializeILL<T>(string key, ref LinkedList<T>? value) where T : ClassPool<T>, new()
        {
            if (ExtractKey<IList>(key) is not { } entries)
                return false;

            value ??= [];
            // Only kMerge keeps elements here; kSoftReplace clears the linked list just as
            // kReplace does.
            var merge = Mode == ListMode.kMerge && TypeTraits.Of(typeof(T)).IsIdentifiable;
            if (!merge)
                ClassPool<T>.ClearList(value);

            for (var i = 0; i < entries.Count; i++)
            {
                if (entries[i] is not IDictionary<string, object?> entry)
                    continue;
                var element = (merge ? Node.FindMatch(value, entry) : null) ?? ClassPool<T>.Spawn();
                LoadInto(element, entry);
                // A matched element is already linked and keeps its place; a spawned one is not in
                // this list yet and goes to the end.
                if (element.poolNode.List != value)
                    value.AddLast(element.poolNode);
            }
            return true;
        }

        private T CreateArrayElement<T>(TypeTraits element, object entry)
        {
            CreateElemType(element, entry, out var created);
            // On failure created is null. That is accepted where T can hold null, but an int[]
            // cannot, so it throws; a list would leave the element out.
            if (created is T || (created is null && default(T) is null))
                return (T)created!;

            Log.Error("LoadStream: Failed To load element in array");
            throw new InvalidCastException($"Expected a {typeof(T).Name}, found a {(created ?? entry).GetType().Name}.");
        }

        /// <summary>
        /// Changes the element in place and hands it back. A struct is changed inside its box, so
        /// the caller has to store the result for the new fields to reach the dictionary.
        /// </summary>
        private object UpdateEntry(string name, object entry, object existing)
        {
            switch (existing)
            {
                case ISerializable serializable:
                    InternalSerialize(name, entry, ref serializable);
                    break;
                case IList list when entry is IList entries:
                    InternalSerializeList(entries, list);
                    break;
                case IList:
                    LogMismatch(name, typeof(IList), entry);
                    break;
                default:
                    // A plain value gets here when its new entry did not convert, such as a text
                    // for an int.
                    throw new ArgumentException("Invalid JsonSerializable dictionary value");
            }
            return existing;
        }

        private void InternalSerializeList(IList entries, IList target)
        {
            // A saved tree shares lists with its object; emptying the target would empty the source too.
            if (ReferenceEquals(entries, target))
                return;

            var element = TypeTraits.ElementsOf(target);
            // With ids [1, 2] in the target and [2, 3] in the data, kReplace creates both anew,
            // kSoftReplace keeps its 2, adds 3 and drops 1, and kMerge ends with [1, 2, 3].
            // Without ids, or with an empty target, there is nothing to match.
            if (Mode == ListMode.kReplace || !element.IsIdentifiable || target.Count == 0)
                Rebuild(entries, target, element);
            else if (Mode == ListMode.kSoftReplace)
                InternalSerializeListSoftReplace(entries, target, element);
            else
                Merge(entries, target, element);
        }

        private void Rebuild(IList entries, IList target, TypeTraits element)
        {
            target.Clear();
            for (var i = 0; i < entries.Count; i++)
                Append(entries[i], target, element);
        }

        private void Merge(IList entries, IList target, TypeTraits element)
        {
            for (var i = 0; i < entries.Count; i++)
            {
                // Entries that are not dictionaries go straight to Append, which skips a null and
                // converts a plain value.
                if (entries[i] is not IDictionary<string, object?> entry || UpdateMatch(entry, target) < 0)
                    Append(entries[i], target, element);
            }
        }

        private void InternalSerializeListSoftReplace(IList entries, IList target, TypeTraits element)
        {
            // Elements before this index are already in the order of the data. For ids [1, 2, 3]
            // and entries [3, 1], the first swap gives [3, 2, 1] and the second [3, 1, 2]; placed
            // is then 2, and the tail, id 2, is removed.
            var placed = 0;
            for (var i = 0; i < entries.Count; i++)
            {
                if (entries[i] is not IDictionary<string, object?> entry)
                    continue;

                var position = UpdateMatch(entry, target);
                if (position < 0 && Append(entry, target, element))
                    position = target.Count - 1;
                // Covers -1, when no element could be made, and a repeated id, whose element
                // already has its place and must not be swapped out of it.
                if (position < placed)
                    continue;
                (target[placed], target[position]) = (target[position], target[placed]);
                placed++;
            }

            // Going from the end, no removal shifts the elements still to be removed, and each has
            // left the list before its AfterDelete runs.
            for (var last = target.Count - 1; last >= placed; last--)
            {
                var removed = target[last];
                target.RemoveAt(last);
                (removed as IDeletable)?.AfterDelete();
            }
        }

        /// <summary>Loads the element that has the entry's id, and gives its position, or -1.</summary>
        private int UpdateMatch(IDictionary<string, object?> entry, IList target)
        {
            var position = Node.IndexOfMatch(target, entry);
            if (position >= 0)
                LoadInto(target[position]!, entry);
            return position;
        }

        private bool Append(object? entry, IList target, TypeTraits element)
        {
            if (entry is null || !CreateElemType(element, entry, out var created))
                return false;
            target.Add(created);
            return true;
        }
    }
}
