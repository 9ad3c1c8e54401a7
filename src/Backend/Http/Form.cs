using System.Globalization;
using Microsoft.AspNetCore.WebUtilities;

namespace Backend.Http;

/// <summary>
/// The fields of a form or a query, in the order in which they were sent. ASP.NET's own collection groups them by name,
/// which would tear the commands of a batch apart.
/// </summary>
internal sealed class Form(IReadOnlyList<(string Name, string Value)> fields)
{
    private const int MaxFields = 20_000;
    private const int MaxNames = 64;

    public IReadOnlyList<(string Name, string Value)> Fields => fields;

    public static Form Parse(string? encoded)
    {
        var fields = new List<(string, string)>();
        var names = new HashSet<string>();
        foreach (var field in new QueryStringEnumerable(encoded))
        {
            var name = field.DecodeName().ToString();
            fields.Add((name, field.DecodeValue().ToString()));
            names.Add(name);
            if (fields.Count > MaxFields || names.Count > MaxNames)
                throw Refusal.Malformed($"A form has at most {MaxFields} fields under at most {MaxNames} names.");
        }

        return new Form(fields);
    }

    public IEnumerable<string> All(string name) => fields.Where(field => field.Name == name).Select(field => field.Value);

    /// <summary>The field's value, or null. A field may be repeated as long as it says the same each time.</summary>
    public string? Optional(string name)
    {
        string? found = null;
        foreach (var value in All(name))
            found = found is null || found == value ? value : throw Refusal.Malformed($"\"{name}\" has two different values.");
        return found;
    }

    public string Text(string name) => Optional(name) ?? throw Refusal.Malformed($"\"{name}\" is missing.");

    public bool Flag(string name) => Optional(name) switch
    {
        null or "false" => false,
        "true" => true,
        var other => throw Unexpected(name, "true or false", other),
    };

    public long Id(string name) => ParseId(name, Text(name));

    public long? OptionalId(string name) => Optional(name) is { } text ? ParseId(name, text) : null;

    public int Integer(string name, int min, int max)
    {
        var text = Text(name);
        return int.TryParse(text, CultureInfo.InvariantCulture, out var value) && value >= min && value <= max
            ? value
            : throw Unexpected(name, $"a whole number from {min} to {max}", text);
    }

    /// <summary>A finite number that is not negative. A decimal comma is read as a point.</summary>
    public double Amount(string name)
    {
        var text = Text(name);
        var isNumber = double.TryParse(text.Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out var value);
        return isNumber && double.IsFinite(value) && value >= 0
            ? value
            : throw Unexpected(name, "a finite number that is not negative", text);
    }

    public static long ParseId(string name, string text) =>
        long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var id)
            ? id
            : throw Unexpected(name, "an id", text);

    private static Refusal Unexpected(string name, string expected, string text) =>
        Refusal.Malformed($"\"{name}\" must be {expected}, but is {Refusal.Quote(text)}.");
}
