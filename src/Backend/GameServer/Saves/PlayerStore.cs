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

/// <summary>A player as loaded. With other definitions than it was saved under, it has yet to be fitted to them.</summary>
internal sealed record Save(Player Player, bool HasOtherDefinitions);

/// <summary>Reads and writes players. Doubles come back exactly; definitions are stored as their symbols.</summary>
internal sealed class PlayerStore(Catalog catalog)
{
    private readonly JsonSerializerOptions _json = Options(catalog, RefuseWhatWouldBeLost);
    private readonly JsonSerializerOptions _outline = Options(catalog, LeaveOutWhatIsSimulated);

    public static bool Has(Transaction db, long account) =>
        db.Value<long?>($"SELECT 1 FROM players WHERE account = {account}") is not null;

    /// <summary>The refusal for a save that cannot be played. It rolls the request back, so the save stays as it is.</summary>
    public static Refusal Unusable(string reason) =>
        new(409, "UnusableSaveError", $"Your saved game cannot be opened, and has been left as it is. {reason}");

    public Save? Load(Transaction db, long account)
    {
        var rows = db.Query(
            $"SELECT state, format, definitions FROM players WHERE account = {account}",
            row => (Document: row.GetString(0), Format: row.GetInt32(1), Definitions: row.GetString(2)));
        if (rows is not [var (document, format, definitions)])
            return null;
        if (format > SaveFormat.Current)
            throw Unusable("It was written by a newer version of the game.");

        try
        {
            if (format == SaveFormat.Current && definitions == catalog.Fingerprint)
                return new Save(JsonSerializer.Deserialize<Player>(document, _json) ?? throw new JsonException(), false);

            var old = JsonNode.Parse(document) as JsonObject ?? throw new JsonException();
            SaveFormat.Upgrade(old, format);
            return new Save(new Renaming(catalog).Apply(old).Deserialize<Player>(_json)!, HasOtherDefinitions: true);
        }
        catch (JsonException)
        {
            throw Unusable("It is damaged.");
        }
    }

    public void Save(Transaction db, Player player) => db.Execute($"""
        INSERT INTO players VALUES ({player.Id}, {Serialize(player)}, {SaveFormat.Current}, {catalog.Fingerprint})
        ON CONFLICT DO UPDATE SET state = excluded.state, format = excluded.format, definitions = excluded.definitions
        WHERE (state, format, definitions) <> (excluded.state, excluded.format, excluded.definitions)
        """);

    public string Serialize(Player player) => JsonSerializer.Serialize(player, _json);

    /// <summary>All of a player but what is <see cref="SimulatedAttribute">simulated</see>, to be compared.</summary>
    public byte[] Outline(Player player) => JsonSerializer.SerializeToUtf8Bytes(player, _outline);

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
                byName[name] =
                    JsonSerializer.Deserialize(ref reader, FeatureStates.TypeOf(name), options) ?? throw new JsonException();
            }

            return new FeatureStates(byName);
        }

        public override void Write(Utf8JsonWriter writer, FeatureStates value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value.ByName, options);
    }
}
