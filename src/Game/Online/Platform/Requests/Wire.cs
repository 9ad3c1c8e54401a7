using System.Globalization;
using System.Text.Json;

namespace Game.Online.Platform;

/// <summary>How values are written in the platform's paths and bodies, and read from its replies.</summary>
internal static class Wire
{
    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true, RespectNullableAnnotations = true };

    /// <summary>Lets tests hold each text that is read against the type and the options that it is read with.</summary>
    public static Action<string, Type, JsonSerializerOptions>? Observer { get; set; }

    /// <summary>Fills in a path. Each value is escaped, so it stays in its place; a list is joined by commas.</summary>
    public static string Url(FormattableString path) =>
        string.Format(CultureInfo.InvariantCulture, path.Format, [.. path.GetArguments().Select(Escape)]);

    public static string Number(double value) => value.ToString("G15", CultureInfo.InvariantCulture);

    public static byte[] Write(object record) => JsonSerializer.SerializeToUtf8Bytes(record, Options);

    /// <exception cref="JsonException">The text is not a <typeparamref name="T"/>.</exception>
    public static T Read<T>(string json)
    {
        var text = typeof(T) == typeof(EmptyResponse) ? "{}" : json;
        var record = JsonSerializer.Deserialize<T>(text, Options) ?? throw new JsonException("Expected a record, but got null.");
        Observer?.Invoke(text, typeof(T), Options);
        return record;
    }

    /// <summary>A member of a JSON tree; null if there is none, or the node is not an object.</summary>
    public static object? Member(this object? node, string key) =>
        node is IDictionary<string, object?> members && members.TryGetValue(key, out var value) ? value : null;

    /// <summary>The platform sends maps as lists, in which the last entry for a key holds.</summary>
    public static Dictionary<TKey, TValue> ToLatest<T, TKey, TValue>(
        this IEnumerable<T> entries, Func<T, TKey> key, Func<T, TValue> value) where TKey : notnull
    {
        var map = new Dictionary<TKey, TValue>();
        foreach (var entry in entries)
            map[key(entry)] = value(entry);
        return map;
    }

    private static string Escape(object? value) => value is System.Collections.IEnumerable list and not string
        ? string.Join(',', list.Cast<object>().Select(Escape))
        : Uri.EscapeDataString(Convert.ToString(value, CultureInfo.InvariantCulture) ?? "").Replace("%3A", ":");
}
