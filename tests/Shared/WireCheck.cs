using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using System.Text.Json.Serialization;
using Game.Online.GameServer;
using Game.Online.Platform;

namespace Tests.Shared;

/// <summary>
/// Finds the keys that the backend sends and the client never asks for. An absent key is no error to the client, so a key
/// that is misspelt on either side would otherwise go unnoticed. A key is named with its owner: "agent_archetype.short_name".
/// The game server's records are watched as they are read; a platform reply must fit the type that it is read into.
/// </summary>
public sealed class WireCheck
{
    /// <summary>What says what a record is about. A record of which no more is read has been passed over.</summary>
    private static readonly string[] Addressing = ["action", "id", "root_type", "partial", "revision"];

    /// <summary>Keys that are sent although the client has no use for them, each with its reason.</summary>
    private static readonly string[] Exceptions =
    [
        // A refusal holds no records. Whoever shows it parses the reply's text again.
        "reply.status", "reply.service", "reply.error", "reply.message", "reply.ban", "reply.reason", "reply.expires",
        "reply.code",
    ];

    private static JsonSerializerOptions? _strict;

    private readonly HashSet<string> _sent = [];
    private readonly HashSet<string> _asked = [];

    /// <summary>Watches every reply and realtime message from now on, in the place of any earlier check.</summary>
    public WireCheck()
    {
        APIPayload.Observer = tree => Watch(tree, "reply");
        Wire.Observer = ReadStrictly;
    }

    public IEnumerable<string> Unread => _sent.Except(_asked).Except(Exceptions).Order();

    public void Stop()
    {
        APIPayload.Observer = null;
        Wire.Observer = null;
    }

    /// <summary>Stops watching, and fails the test if a key was never read.</summary>
    public void Finish()
    {
        Stop();
        if (Unread.Any())
            Assert.Fail($"The backend sent keys that the client never read: {string.Join(", ", Unread)}");
    }

    /// <summary>The text has been read once already, so only a key without a member can fail here.</summary>
    private void ReadStrictly(string json, Type type, JsonSerializerOptions options)
    {
        _strict ??= new JsonSerializerOptions(options) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };
        try
        {
            JsonSerializer.Deserialize(json, type, _strict);
        }
        catch (JsonException unmapped)
        {
            _sent.Add(unmapped.Message);
        }
    }

    private object? Watch(object? node, string owner)
    {
        if (node is IDictionary<string, object?> fields)
        {
            var name = fields.TryGetValue("root_type", out var type) ? $"{type}" : owner;
            return new WatchedRecord(
                this, name, fields.ToDictionary(field => field.Key, field => Watch(field.Value, field.Key)));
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
