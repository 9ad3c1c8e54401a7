using System.Collections.Concurrent;
using Backend.Definitions.Events;
using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.Definitions;

/// <summary>Everything under content/definitions. It does not change once it is loaded.</summary>
internal sealed class Catalog
{
    private readonly OrderedDictionary<string, object> _byKey = [];
    private readonly Dictionary<string, Definition> _bySymbol = [];
    private readonly Dictionary<long, Definition> _byId = [];
    private readonly ConcurrentDictionary<Type, Array> _ofKind = [];

    /// <summary>A digest of the files, by which a save can tell that it was written under other definitions.</summary>
    public string Fingerprint { get; set; } = "";

    /// <summary>Look-ups that have to wait until every kind of definition has been read. The reader runs them last.</summary>
    public List<Action> Deferred { get; } = [];

    /// <summary>The operation that every player has from the start.</summary>
    public OperationDefinition Main => field ??= All<OperationDefinition>().Single(operation => operation.Gates is not null);

    public Grantable SoftCurrency => (Grantable)_bySymbol["currency.soft_currency"];

    public Grantable HardCurrency => (Grantable)_bySymbol["currency.hard_currency"];

    /// <summary>All that the client can fetch, also those that are written inside others.</summary>
    public IEnumerable<Definition> Definitions => _byId.Values;

    /// <summary>The top-level elements of one kind, in the order in which they are written.</summary>
    public IReadOnlyList<T> All<T>() => (T[])_ofKind.GetOrAdd(typeof(T), _ => _byKey.Values.OfType<T>().ToArray());

    /// <summary>A top-level element, by the "id" that it is written with.</summary>
    public T? Named<T>(string key) where T : class => _byKey.GetValueOrDefault(key) as T;

    public Definition? Find(string symbol) => _bySymbol.GetValueOrDefault(symbol);

    public Definition? Find(long id) => _byId.GetValueOrDefault(id);

    /// <summary>The operation of a stage, a generator or an agent. The check has made sure that there is exactly one.</summary>
    public OperationDefinition OperationOf(Definition member) =>
        All<OperationDefinition>().Single(operation => operation.Holds(member));

    public void Add(Source source, object entry)
    {
        if (!_byKey.TryAdd(source.Key, entry))
            throw source.Problem($"the id \"{source.Key}\" is already taken");
        _ofKind.Clear();
        if (entry is Definition definition)
            Index(definition);
        foreach (var story in (entry as RecurringEvent)?.Stories ?? [])
            Index(story);
    }

    private void Index(Definition definition)
    {
        if (!_bySymbol.TryAdd(definition.Symbol, definition))
            throw Problem($"the symbol {definition.Symbol} is already taken, at {_bySymbol[definition.Symbol].Origin}");
        if (!_byId.TryAdd(definition.Id, definition))
            throw Problem($"{definition.Symbol} gets the number of {_byId[definition.Id].Symbol}; rename the newer one");

        foreach (var child in definition.Children)
            Index(child);

        InvalidDataException Problem(string message) => new($"{definition.Origin}: {message}");
    }
}
