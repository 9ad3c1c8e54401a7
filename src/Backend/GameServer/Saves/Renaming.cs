using System.Text.Json.Nodes;
using Backend.Definitions;

namespace Backend.GameServer.Saves;

/// <summary>
/// Rewrites a save for the <see cref="Rename"/> elements of the definitions. A save names a definition by its symbol, by
/// its numeric id, or by its authored id as the key of a dictionary.
/// </summary>
internal sealed class Renaming(Catalog catalog)
{
    private readonly Dictionary<string, string> _keys =
        catalog.All<Rename>().ToDictionary(each => each.OldKey, each => each.NewKey);

    private readonly Dictionary<int, int> _ids = (
        from rename in catalog.All<Rename>()
        let renamed = rename.Target as Definition
        where renamed is not null
        select (Definition.IdOf(Replace(renamed.Symbol, new() { [rename.NewKey] = rename.OldKey })), renamed.Id)).ToDictionary();

    /// <summary>Returns a copy with the new names.</summary>
    public JsonNode? Apply(JsonNode? node) => node switch
    {
        JsonObject members => new JsonObject(
            members.Select(member => KeyValuePair.Create(Replace(member.Key, _keys), Apply(member.Value)))),
        JsonArray items => new JsonArray([.. items.Select(Apply)]),

        // Only symbols have dots. A plain word may be anything, such as the player's name.
        JsonValue value when value.TryGetValue(out string? text) && text.Contains('.') => Replace(text, _keys),
        JsonValue value when value.TryGetValue(out int id) && _ids.TryGetValue(id, out var newId) => newId,
        _ => node?.DeepClone(),
    };

    private static string Replace(string symbol, Dictionary<string, string> keys) =>
        string.Join('.', symbol.Split('.').Select(part => keys.GetValueOrDefault(part, part)));
}
