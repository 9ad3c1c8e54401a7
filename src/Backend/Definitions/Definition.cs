using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Backend.Definitions.Reading;

namespace Backend.Definitions;

/// <summary>Something that the client fetches by id or by symbol. Its id and its version are derived, never authored.</summary>
internal abstract class Definition
{
    private readonly ConcurrentDictionary<string, Edition> _editions = new();
    private readonly string _rootType;

    protected Definition(Source source, string rootType, string symbol)
    {
        _rootType = rootType;
        Origin = source.Origin;
        Symbol = symbol;
        Id = IdOf(symbol);
    }

    public int Id { get; }

    public string Symbol { get; }

    /// <summary>The file and line where it is written.</summary>
    public string Origin { get; }

    /// <summary>The definitions that are written inside this one.</summary>
    public virtual IEnumerable<Definition> Children => [];

    /// <summary>The same on every machine and in every run. Some of the client's records hold ids in 32 bits.</summary>
    public static int IdOf(string symbol) => Math.Max(1, TextHash.Of(symbol) & int.MaxValue);

    public Edition In(string language) => _editions.GetOrAdd(language, Print);

    /// <summary>The record's own fields, named as the client reads them.</summary>
    protected abstract object Fields(string language);

    private Edition Print(string language)
    {
        var record = (JsonObject)JsonSerializer.SerializeToNode(Fields(language))!;
        var digest = SHA256.HashData(Encoding.UTF8.GetBytes(record.ToJsonString()));
        var version = $"{Convert.ToHexStringLower(digest, 0, 6)}-{language}";
        record.Insert(0, "id", Id);
        record.Insert(1, "root_type", _rootType);
        record.Insert(2, "full_resource_symbol", Symbol);
        record.Insert(3, "version", version);
        return new Edition(version, JsonSerializer.SerializeToElement(record));
    }
}

/// <summary>A definition as it is sent in one language.</summary>
internal sealed record Edition(string Version, JsonElement Record);
