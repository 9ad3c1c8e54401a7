/*
 * Keeps string-keyed values in one array whose first Count slots are in use, and finds keys by
 * scanning them from the front. The typed members do the work; the explicit interface members
 * adapt them for code that knows just IDictionary, such as the JSON writer. The JSON reader fills
 * it through AddUnchecked, which skips the scan that Add makes. Slots from Count on hold no entry,
 * so whatever reads the array must stop there.
 */
using System.Collections;

namespace Game.Serialization;

/// <summary>
/// What a JSON object is read into: a dictionary in insertion order with a linear search, which for a handful of keys is
/// cheaper than a hash table. A missing key reads as null.
/// </summary>
public sealed class ArrayDict : IDictionary<string, object?>, IDictionary
{
    private const int DefaultCapacity = 4;

    private Entry[] _entries = new Entry[DefaultCapacity];

    public int Count { get; private set; }
    public bool IsReadOnly => false;
    /// <summary>
    /// Slicing the array copies it, so the collection is a snapshot that later changes to the
    /// dictionary do not reach.
    /// </summary>
    public ICollection<string> Keys => Array.ConvertAll(_entries[..Count], entry => entry.Key);
    public ICollection<object?> Values => Array.ConvertAll(_entries[..Count], entry => entry.Value);

    public object? this[string key]
    {
        get => TryGetValue(key, out var value) ? value : null;
        // Goes through Add, so an existing key keeps its place and only its value changes.
        set => Add(key, value);
    }

    /// <summary>Adds the pair, or replaces the value where the key is there already.</summary>
    public void Add(string key, object? value)
    {
        var index = IndexOf(key);
        if (index >= 0)
            _entries[index] = new Entry(key, value);
        else
            AddUnchecked(key, value);
    }

    /// <summary>Appends without looking for the key. Of two entries with one key, lookups find the first.</summary>
    public void AddUnchecked(string key, object? value)
    {
        // Doubling works because the length starts at 4 and never falls to zero: 4, 8, 16.
        if (Count == _entries.Length)
            Array.Resize(ref _entries, Count * 2);
        _entries[Count++] = new Entry(key, value);
    }

    public bool ContainsKey(string key) => IndexOf(key) >= 0;

    public bool TryGetValue(string key, out object? value)
    {
        var index = IndexOf(key);
        value = index >= 0 ? _entries[index].Value : null;
        return index >= 0;
    }

    /// <summary>The last entry takes the place of the removed one.</summary>
    public bool Remove(string key)
    {
        var index = IndexOf(key);
        if (index < 0)
            return false;

        // Removing b from a, b, c, d leaves a, d, c, so insertion order holds only while nothing
        // is removed from the middle. A removed last entry is copied onto itself and then cleared
        // by the next step.
        _entries[index] = _entries[--Count];
        // Emptying the vacated slot stops the array from keeping the old key and value alive.
        _entries[Count] = default;
        return true;
    }

    public void Clear()
    {
        // Only the used slots need clearing; the array keeps its grown length for the next fill.
        Array.Clear(_entries, 0, Count);
        Count = 0;
    }

    public Enumerator GetEnumerator() => new(this);

    private int IndexOf(string key)
    {
        var entries = _entries.AsSpan(0, Count);
        for (var i = 0; i < entries.Length; i++)
        {
            // The comparison is ordinal, so letter case matters, and the first match wins.
            if (entries[i].Key == key)
                return i;
        }
        return -1;
    }

    bool IDictionary.IsFixedSize => false;
    bool ICollection.IsSynchronized => false;
    object ICollection.SyncRoot => this;
    ICollection IDictionary.Keys => (ICollection)Keys;
    ICollection IDictionary.Values => (ICollection)Values;

    object? IDictionary.this[object key]
    {
        // A key that is not a string cannot be present, so it reads as null; in the setter the
        // cast throws instead.
        get => key is string text ? this[text] : null;
        set => Add((string)key, value);
    }

    void IDictionary.Add(object key, object? value) => Add((string)key, value);
    bool IDictionary.Contains(object key) => key is string text && ContainsKey(text);
    void IDictionary.Remove(object key) => _ = key is string text && Remove(text);
    void ICollection<KeyValuePair<string, object?>>.Add(KeyValuePair<string, object?> item) => Add(item.Key, item.Value);

    IDictionaryEnumerator IDictionary.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    IEnumerator<KeyValuePair<string, object?>> IEnumerable<KeyValuePair<string, object?>>.GetEnumerator() => GetEnumerator();

    bool ICollection<KeyValuePair<string, object?>>.Contains(KeyValuePair<string, object?> item) => throw ByKeyOnly();
    bool ICollection<KeyValuePair<string, object?>>.Remove(KeyValuePair<string, object?> item) => throw ByKeyOnly();
    void ICollection<KeyValuePair<string, object?>>.CopyTo(KeyValuePair<string, object?>[] array, int at) => throw ByKeyOnly();
    void ICollection.CopyTo(Array array, int index) => throw ByKeyOnly();

    private static NotImplementedException ByKeyOnly() => new("An ArrayDict is used by key or enumerated, not as pairs.");

    private readonly record struct Entry(string Key, object? Value);

    /// <summary>Walks the entries in order. It does not notice changes made on the way.</summary>
    public struct Enumerator(ArrayDict dict) : IEnumerator<KeyValuePair<string, object?>>, IDictionaryEnumerator
    {
        /// <summary>
        /// Starts before the first entry, so MoveNext must be called before Current is read.
        /// </summary>
        private int _index = -1;

        public readonly KeyValuePair<string, object?> Current => new(dict._entries[_index].Key, dict._entries[_index].Value);

        readonly DictionaryEntry IDictionaryEnumerator.Entry => new(Current.Key, Current.Value);
        readonly object IDictionaryEnumerator.Key => Current.Key;
        readonly object? IDictionaryEnumerator.Value => Current.Value;
        /// <summary>
        /// Non-generic dictionary enumeration yields DictionaryEntry by convention, while the
        /// generic Current gives a KeyValuePair.
        /// </summary>
        readonly object IEnumerator.Current => new DictionaryEntry(Current.Key, Current.Value);

        /// <summary>
        /// Count is read anew at each step, so entries appended during the walk are visited too.
        /// </summary>
        public bool MoveNext() => ++_index < dict.Count;

        public void Reset() => _index = -1;

        public readonly void Dispose() { }
    }
}
