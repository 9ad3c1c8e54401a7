using System.Xml.Linq;

namespace Play.Tests.Chaos;

/// <summary>What the player must own according to the ledger, by the ids of the rulebook.</summary>
internal sealed class Holdings(Rulebook rules)
{
    private readonly Dictionary<string, int> _quantities = [];

    /// <summary>
    /// A level is bought past the command queue, so later batches may hold collections from before it: more than one, if the
    /// first has long been without an answer.
    /// </summary>
    private readonly List<(double Time, Dictionary<string, int> Levels)> _earlierLevels = [];

    public Dictionary<string, int> Levels { get; } = [];

    public IEnumerable<(string Id, int Quantity, int Level)> All =>
        _quantities.Keys.Union(Levels.Keys).Select(id => (id, QuantityOf(id), LevelOf(id)));

    public int LevelOf(string id) => Levels.GetValueOrDefault(id);

    public Dictionary<string, int> LevelsAt(double time) =>
        _earlierLevels.Find(each => each.Time >= time).Levels ?? Levels;

    /// <summary>Notes the levels as they are before a request.</summary>
    public void NoteLevels(double now) => _earlierLevels.Add((now, new(Levels)));

    /// <param name="time">When a batch was made. What comes after it is no older.</param>
    public void ForgetLevelsBefore(double time) => _earlierLevels.RemoveAll(each => each.Time < time);

    public int QuantityOf(string id) => _quantities.GetValueOrDefault(id);

    /// <summary>
    /// The first shard of an agent, a costume or a collector is the thing itself. A second costume is the fee for sewing it.
    /// </summary>
    public void Add(string id, int quantity)
    {
        if (quantity > 0 && rules[id].Is("costume") && LevelOf(id) > 0)
            (id, quantity) = rules[id].Elements("level").First().Goods("cost").First();

        var joins = quantity > 0 && rules[id].Is("agent", "costume", "collector") && Levels.TryAdd(id, 1);
        _quantities[id] = QuantityOf(id) + quantity - (joins ? 1 : 0);
    }

    /// <summary>Answers the quantity that is taken.</summary>
    public int Remove(string id)
    {
        Levels.Remove(id);
        return _quantities.Remove(id, out var quantity) ? quantity : 0;
    }

    public List<(string Id, int Quantity)> CostOfNextLevel(string id)
    {
        var item = rules[id];
        var step = item.Is("costume")
            ? item.Elements("level").ElementAt(LevelOf(id))
            : rules[TableOf(item)].Elements("level").ElementAt(LevelOf(id) - 1);
        return [.. step.Goods("cost"), (id, (int?)step.Attribute("shards") ?? 0)];

        static string TableOf(XElement item) =>
            (item.Attribute("costs") ?? item.Attribute("upgrades") ?? item.Attribute("rarity"))!.Value;
    }
}
