using Backend.Definitions.Reading;
using Backend.GameServer.Loot;
using Backend.GameServer.State;

namespace Backend.Definitions.Market;

/// <summary>Rows of which exactly one drops. Their chances are percentages, and add up to 100.</summary>
internal sealed class LootTable
{
    private readonly Localized _name;
    private readonly string _icon;
    private readonly LootRow[] _rows;

    public LootTable(Source source)
    {
        _name = source.Localized("name");
        _icon = source.Text("icon");
        _rows = [.. source.Children(atLeast: 1).Select(row => new LootRow(row, isWeighted: true))];
        if (_rows.Sum(row => row.Percent) is var total and not 100)
            throw source.Problem($"the chances add up to {total} instead of 100");
    }

    /// <summary>
    /// A row with nobody to go to is left out, and the others share its chance. If a single one is left, it stands for the whole
    /// table; null if none is.
    /// </summary>
    public Drop? Resolve(Player player, Operation operation, double chance, int times)
    {
        var drops = _rows.Select(row => row.Resolve(player, operation, times)).OfType<Drop>().ToList();
        var total = drops.Sum(drop => drop.Chance);
        return drops switch
        {
            [] => null,
            [var only] => only with { Chance = chance },
            _ => new ChoiceDrop(chance, _name, _icon, [.. drops.Select(drop => drop with { Chance = drop.Chance / total })]),
        };
    }
}
