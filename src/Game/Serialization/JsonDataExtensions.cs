/*
 * Reads typed values out of JsonNode trees through extension methods that may be called on null.
 * Each TryGet read comes in two forms: one tests the node itself, the other first steps to a named
 * member and then calls the first. A missing member becomes a null node, so absence and a wrong
 * kind both give false and a default value. Numbers take a detour through Json.Deserialize, which
 * tells whole ones from real ones.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Game.Serialization;

/// <summary>
/// Typed reads from the platform's JSON documents that never throw. A natural number is not a real, nor the reverse.
/// </summary>
public static class JsonDataExtensions
{
    /// <summary>Follows the keys inwards; null when one of them is missing.</summary>
    public static JsonNode? GetNestedObject(this JsonNode? node, params string[] keys) => keys.Aggregate(node, Member);

    /// <summary>
    /// JSON null and a missing node both count as not initialized, while false, 0 and empty
    /// containers count as initialized.
    /// </summary>
    public static bool IsInitialized([NotNullWhen(true)] this JsonNode? node) =>
        node?.GetValueKind() is not (null or JsonValueKind.Undefined or JsonValueKind.Null);

    public static bool TryGetString(this JsonNode? node, [NotNullWhen(true)] out string? value) => TryGet(node, out value);

    public static bool TryGetBool(this JsonNode? node, out bool value) => TryGet(node, out value);

    public static bool TryGetNatural(this JsonNode? node, out long value) => TryGetNumber(node, out value);

    public static bool TryGetReal(this JsonNode? node, out double value) => TryGetNumber(node, out value);

    /// <summary>
    /// The result is the node itself under its list interface, not a copy, so changes made through
    /// it change the document.
    /// </summary>
    public static bool TryGetArray(this JsonNode? node, [NotNullWhen(true)] out IList<JsonNode?>? value) =>
        (value = node as JsonArray) is not null;

    public static bool TryGetObject(this JsonNode? node, [NotNullWhen(true)] out IDictionary<string, JsonNode?>? value) =>
        (value = node as JsonObject) is not null;

    public static bool TryGetString(this JsonNode? node, [NotNullWhen(true)] out string? value, string key) =>
        Member(node, key).TryGetString(out value);

    public static bool TryGetBool(this JsonNode? node, out bool value, string key) => Member(node, key).TryGetBool(out value);

    public static bool TryGetNatural(this JsonNode? node, out long value, string key) =>
        Member(node, key).TryGetNatural(out value);

    public static bool TryGetReal(this JsonNode? node, out double value, string key) => Member(node, key).TryGetReal(out value);

    public static bool TryGetArray(this JsonNode? node, [NotNullWhen(true)] out IList<JsonNode?>? value, string key) =>
        Member(node, key).TryGetArray(out value);

    public static bool TryGetObject(
        this JsonNode? node, [NotNullWhen(true)] out IDictionary<string, JsonNode?>? value, string key) =>
        Member(node, key).TryGetObject(out value);

    /// <summary>
    /// Gives null for a node that is not an object as well as for a missing key, which lets
    /// GetNestedObject run on through a broken path.
    /// </summary>
    private static JsonNode? Member(JsonNode? node, string key) => (node as JsonObject)?[key];

    private static bool TryGet<T>(JsonNode? node, [NotNullWhen(true)] out T? value)
    {
        value = default;
        return node is JsonValue leaf && leaf.TryGetValue(out value);
    }

    // The platform has one kind of number; the compact reader tells the two apart by their text.
    private static bool TryGetNumber<T>(JsonNode? node, out T value) where T : struct
    {
        // The text 5 is read as a long and 5.0 or 1e3 as a double, and the cast gives null for the
        // other kind. So TryGetReal fails on 5, and TryGetNatural accepts -5 as well. A whole
        // number too large for a long counts as real.
        var number = node?.GetValueKind() == JsonValueKind.Number ? Json.Deserialize(node.ToJsonString()) as T? : null;
        value = number.GetValueOrDefault();
        return number.HasValue;
    }
}
