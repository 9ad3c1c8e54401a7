/*
 * Moves a player between its row in the players table and the live object. Load fetches the JSON
 * text, Parse builds the Player from it, and Save writes it back. Parse and Save share one set of
 * options, because definitions written as symbols can only be read by the same converter.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Backend.Definitions;
using Backend.Storage;

namespace Backend.GameServer.State;

/// <summary>Reads and writes players. Doubles come back exactly; definitions are stored as their symbols.</summary>
internal sealed class PlayerStore(Catalog catalog)
{
    /// <summary>
    /// Properties without a setter, such as Player.Main or Operation.StageIndex, are worked out
    /// from others and so stay out of the document.
    /// </summary>
    private readonly JsonSerializerOptions _json = new()
    {
        IgnoreReadOnlyProperties = true,
        Converters = { new BySymbol(catalog) },
    };

    public static string? Load(Transaction db, long account) =>
        db.Value<string>($"SELECT state FROM players WHERE account = {account}");

    public Player Parse(string document) => JsonSerializer.Deserialize<Player>(document, _json)!;

    /// <summary>
    /// One statement serves new and known players; an unchanged document leaves its row unwritten.
    /// </summary>
    public void Save(Transaction db, Player player) => db.Execute($"""
        INSERT INTO players VALUES ({player.Id}, {JsonSerializer.Serialize(player, _json)})
        ON CONFLICT DO UPDATE SET state = excluded.state WHERE state <> excluded.state
        """);

    /// <summary>A symbol that has since left the definitions is read as null.</summary>
    private sealed class BySymbol(Catalog catalog) : JsonConverter<Definition>
    {
        /// <summary>
        /// Covers subclasses too, so a StageDefinition property is also stored as a symbol.
        /// </summary>
        public override bool CanConvert(Type typeToConvert) => typeToConvert.IsAssignableTo(typeof(Definition));

        public override Definition? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            catalog.Find(reader.GetString()!);

        public override void Write(Utf8JsonWriter writer, Definition value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.Symbol);
    }
}
