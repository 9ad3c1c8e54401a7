using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Backend.Definitions;
using Backend.GameServer.State;
using Backend.Http;
using Backend.Storage;

namespace Backend.GameServer.Saves;

/// <summary>A player as loaded, and the JSON that it was read from.</summary>
/// <param name="HasOtherDefinitions">Whether it was saved under other definitions, and has yet to be fitted to these.</param>
internal sealed record Save(Player Player, byte[] State, bool HasOtherDefinitions);

/// <summary>Reads and writes players. Doubles come back exactly; definitions are stored as their symbols.</summary>
internal sealed class PlayerStore(Catalog catalog)
{
    /// <summary>More than play at once. Without a limit, memory would grow with every player who ever came.</summary>
    private const int MostOutlines = 1000;

    private readonly JsonSerializerOptions _json = Options(catalog, RefuseWhatWouldBeLost);
    private readonly JsonSerializerOptions _outline = Options(catalog, LeaveOutWhatIsSimulated);

    /// <summary>Each player's last save whose outline was known, with that outline. Most requests do not change it.</summary>
    private readonly Dictionary<long, (byte[] State, byte[] Outline)> _outlined = [];

    /// <summary>For a save without a checksum: refuses a field that is unknown or missing.</summary>
    private JsonSerializerOptions StrictJson => field ??= new(_json)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectRequiredConstructorParameters = true,
    };

    public static bool Has(Transaction db, long account) =>
        db.Value<long?>($"SELECT 1 FROM players WHERE account = {account}") is not null;

    /// <summary>The refusal for a save that cannot be played. It rolls the request back, so the save stays as it is.</summary>
    public static Refusal Unusable(string reason) =>
        new(409, "UnusableSaveError", $"Your saved game cannot be opened, and has been left as it is. {reason}");

    public Save? Load(Transaction db, long account)
    {
        var rows = db.Query(
            $"SELECT account, state, format, definitions, checksum FROM players WHERE account = {account}", StoredSave.Read);
        if (rows is not [var stored])
            return null;
        if (stored.Format > SaveFormat.Current)
            throw Unusable("It was written by a newer version of the game.");

        return (stored.IsIntact is false ? null : Parse(stored)) ?? throw Unusable("It is damaged.");
    }

    /// <summary>The accounts whose saves are damaged. One that a newer version has written is not.</summary>
    public List<long> FindDamaged(Transaction db) =>
        db.Query($"SELECT account, state, format, definitions, checksum FROM players", StoredSave.Read)
            .FindAll(stored => stored.Format <= SaveFormat.Current && !(stored.IsIntact ?? Parse(stored) is not null))
            .ConvertAll(stored => stored.Account);

    /// <param name="outline">The player's outline if it is known, which spares the next turn to work it out.</param>
    public void Save(Transaction db, Player player, byte[]? outline)
    {
        var state = Serialize(player);
        if (outline is not null)
            _outlined[player.Id] = (state, outline);
        if (_outlined.Count > MostOutlines)
            _outlined.Clear();
        db.Execute($"""
            INSERT INTO players VALUES (
                {player.Id}, CAST({state} AS TEXT), {SaveFormat.Current}, {catalog.Fingerprint}, {StoredSave.ChecksumOf(state)})
            ON CONFLICT DO UPDATE SET
                state = excluded.state, format = excluded.format,
                definitions = excluded.definitions, checksum = excluded.checksum
            WHERE (state, format, definitions, checksum)
                IS NOT (excluded.state, excluded.format, excluded.definitions, excluded.checksum)
            """);
    }

    public byte[] Serialize(Player player) => JsonSerializer.SerializeToUtf8Bytes(player, _json);

    /// <summary>All of a player but what is <see cref="SimulatedAttribute">simulated</see>, to be compared.</summary>
    public byte[] Outline(Player player) => JsonSerializer.SerializeToUtf8Bytes(player, _outline);

    /// <summary>The outline of a player that has just been loaded.</summary>
    public byte[] Outline(Save save) =>
        _outlined.TryGetValue(save.Player.Id, out var last) && last.State.AsSpan().SequenceEqual(save.State)
            ? last.Outline
            : Outline(save.Player);

    /// <summary>Reads a save in any format. Returns null if it is damaged.</summary>
    private Save? Parse(StoredSave stored)
    {
        // Without a checksum, damage shows in a field that is missing or unknown. In an older format, though, an unknown field
        // may be one that has gone since.
        var (state, isCurrent) = (stored.State, stored.Format == SaveFormat.Current);
        var json = isCurrent && stored.Checksum is null ? StrictJson : _json;
        try
        {
            if (isCurrent && stored.Definitions == catalog.Fingerprint)
                return JsonSerializer.Deserialize<Player>(state, json) is { } player ? new Save(player, state, false) : null;

            var old = JsonNode.Parse(state) as JsonObject ?? throw new JsonException();
            SaveFormat.Upgrade(old, stored.Format);
            return new Save(new Renaming(catalog).Apply(old).Deserialize<Player>(json)!, state, HasOtherDefinitions: true);
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException or ArgumentException)
        {
            // A JsonNode throws the other two for a text that is not UTF-8, and for a key that is there twice.
            return null;
        }
    }

    private static JsonSerializerOptions Options(Catalog catalog, Action<JsonTypeInfo> modify) => new()
    {
        IgnoreReadOnlyProperties = true,
        Converters = { new BySymbol(catalog), new FeatureStatesConverter() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { modify } },
    };

    private static void LeaveOutWhatIsSimulated(JsonTypeInfo info)
    {
        foreach (var property in info.Properties)
        {
            if (property.AttributeProvider?.IsDefined(typeof(SimulatedAttribute), inherit: false) is true)
                property.ShouldSerialize = (_, _) => false;
        }
    }

    /// <summary>
    /// A get-only property or a public field would be filled during a request, and be empty again at the next.
    /// </summary>
    private static void RefuseWhatWouldBeLost(JsonTypeInfo info)
    {
        if (info.Kind != JsonTypeInfoKind.Object)
            return;

        const BindingFlags Instance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var getOnly = info.Type.GetProperties().Where(property => property.SetMethod is not { IsPublic: true }
            && info.Type.GetField($"<{property.Name}>k__BackingField", Instance) is not null);
        var fields = info.Type.GetFields(BindingFlags.Instance | BindingFlags.Public);
        if (getOnly.Concat<MemberInfo>(fields).FirstOrDefault() is { } lost)
            throw new NotSupportedException($"{info.Type.Name}.{lost.Name} would not be stored. Give it a public set or init.");
    }

    /// <summary>A symbol that has since left the definitions is read as null.</summary>
    private sealed class BySymbol(Catalog catalog) : JsonConverter<Definition>
    {
        public override bool CanConvert(Type typeToConvert) => typeToConvert.IsAssignableTo(typeof(Definition));

        public override Definition? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            catalog.Find(reader.GetString()!);

        public override void Write(Utf8JsonWriter writer, Definition value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.Symbol);
    }

    private sealed class FeatureStatesConverter : JsonConverter<FeatureStates>
    {
        public override FeatureStates Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            var byName = new Dictionary<string, object>();
            while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            {
                var name = reader.GetString()!;
                reader.Read();
                var type = FeatureStates.TypeOf(name);
                if (type is null && options.UnmappedMemberHandling == JsonUnmappedMemberHandling.Disallow)
                    throw new JsonException();
                byName[name] =
                    JsonSerializer.Deserialize(ref reader, type ?? typeof(JsonElement), options) ?? throw new JsonException();
            }

            return new FeatureStates(byName);
        }

        public override void Write(Utf8JsonWriter writer, FeatureStates value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value.ByName, options);
    }
}
