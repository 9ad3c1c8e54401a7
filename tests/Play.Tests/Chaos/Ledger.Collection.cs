namespace Play.Tests.Chaos;

// Levels, costumes and collectors.
internal sealed partial class Ledger
{
    private static readonly Dictionary<string, int> LotsByRarity =
        new() { ["common"] = 10, ["uncommon"] = 8, ["rare"] = 6, ["epic"] = 4, ["legendary"] = 3 };

    /// <summary>The client counts a wait down in single precision, and so may be early.</summary>
    private const double EarlySeconds = 1;

    /// <summary>The costume that each agent wears.</summary>
    private readonly Dictionary<long, long> _worn = [];

    /// <summary>When each collector or calendar pays again.</summary>
    private readonly Dictionary<string, double> _readyAt = [];

    /// <summary>The sunstones that make up what is missing for the next level of something on the climb.</summary>
    public int PriceOfShortfall(long itemId)
    {
        var price = _holdings.CostOfNextLevel(_names[itemId])
            .Sum(due => Math.Max(0, due.Quantity - _holdings.QuantityOf(due.Id)) * PriceOfOne(due.Id));
        return (int)Math.Ceiling(Math.Round(price, 9));

        double PriceOfOne(string id) => _rules[id].Name.LocalName switch
        {
            "currency" => 1.0 / Main.Purse,
            "material" => 2,
            _ => 5.0 / (LotsByRarity.GetValueOrDefault(_rules[id].Text("rarity"), 10) * Main.Measure),
        };
    }

    private void Raise(string id)
    {
        Count(_rules[id].Name.LocalName switch
        {
            "agent" => Deed.RaiseAgent,
            "costume" => Deed.RaiseCostume,
            "collector" => Deed.RaiseCollector,
            _ => Deed.RaiseGenerator,
        });
        _holdings.CostOfNextLevel(id).ForEach(due => _holdings.Add(due.Id, -due.Quantity));
        _holdings.Levels[id] = _holdings.LevelOf(id) + 1;
    }

    private void RaiseForHardCurrency(long itemId)
    {
        Count(Deed.RaiseForHardCurrency);
        _holdings.Add("sunstone", -PriceOfShortfall(itemId));
        foreach (var (id, quantity) in _holdings.CostOfNextLevel(_names[itemId]))
            _holdings.Add(id, Math.Max(0, quantity - _holdings.QuantityOf(id)));
        Raise(_names[itemId]);
    }

    private void EmptyCollector(string id)
    {
        Count(Deed.EmptyCollector);
        var collector = _rules[id];
        StartWait(id, collector.Number("seconds"));
        _holdings.Add(collector.Text("gives"), int.Parse(collector.Words("amounts")[_holdings.LevelOf(id) - 1], null));
    }

    private void StartWait(string id, double seconds)
    {
        Assert.True(_now >= _readyAt.GetValueOrDefault(id) - EarlySeconds, $"{id} paid before its time.");
        _readyAt[id] = _now + seconds;
    }
}
