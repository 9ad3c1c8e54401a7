using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Game.Online.GameServer;

namespace Tests.Shared;

/// <summary>
/// Finds the keys that the game server sends and the client never asks for. An absent key is no error to the client, so a key
/// that is misspelt on either side would otherwise go unnoticed. A key is named with its owner: "agent_archetype.short_name".
/// </summary>
public sealed class WireCheck
{
    /// <summary>What says which object a record is about. A record of which no more is read has been passed over.</summary>
    private static readonly string[] Addressing = ["id", "root_type", "partial", "revision"];

    /// <summary>Keys that are sent although the client has no use for them, each with its reason.</summary>
    private static readonly string[] Exceptions =
    [
        // A refusal holds no records. Whoever shows it parses the reply's text again.
        "reply.status", "reply.service", "reply.error", "reply.message", "reply.ban", "reply.reason", "reply.expires",
        "reply.code",
    ];

    private readonly HashSet<string> _sent = [];
    private readonly HashSet<string> _asked = [];

    /// <summary>Watches every reply and realtime message from now on, in the place of any earlier check.</summary>
    public WireCheck() => APIPayload.Observer = tree => Watch(tree, "reply");

    public IEnumerable<string> Unread => _sent.Except(_asked).Except(Exceptions).Order();

    /// <summary>Stops watching, and fails the test if a key was never read.</summary>
    public void Finish()
    {
        APIPayload.Observer = null;
        if (Unread.Any())
            Assert.Fail($"The backend sent keys that the client never read: {string.Join(", ", Unread)}");
    }

    private object? Watch(object? node, string owner)
    {
        if (node is IDictionary<string, object?> fields)
        {
            var name = fields.TryGetValue("root_type", out var type) ? $"{type}" : owner;
            return new WatchedRecord(this, name, fields.ToDictionary(field => field.Key, field => Watch(field.Value, field.Key)));
        }

        return node is IList list ? list.Cast<object?>().Select(entry => Watch(entry, owner)).ToList() : node;
    }

    /// <summary>A record that notes which keys are looked up. Enumerating it reads them all.</summary>
    private sealed class WatchedRecord(WireCheck check, string owner, Dictionary<string, object?> fields)
        : Dictionary<string, object?>(fields), IDictionary<string, object?>
    {
        private bool _isOpened;

        object? IDictionary<string, object?>.this[string key]
        {
            get => this[Note(key)];
            set => this[Note(key)] = value;
        }

        bool IDictionary<string, object?>.ContainsKey(string key) => ContainsKey(Note(key));

        bool IDictionary<string, object?>.TryGetValue(string key, [MaybeNullWhen(false)] out object? value) =>
            TryGetValue(Note(key), out value);

        IEnumerator<KeyValuePair<string, object?>> IEnumerable<KeyValuePair<string, object?>>.GetEnumerator()
        {
            foreach (var key in Keys)
                Note(key);
            return GetEnumerator();
        }

        private string Note(string key)
        {
            check._asked.Add($"{owner}.{key}");
            if (!_isOpened && !Addressing.Contains(key))
            {
                _isOpened = true;
                check._sent.UnionWith(Keys.Except(Addressing).Select(sent => $"{owner}.{sent}"));
            }

            return key;
        }
    }
}
