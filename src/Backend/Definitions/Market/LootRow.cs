using Backend.Definitions.Collection;
using Backend.Definitions.Reading;
using Backend.GameServer.Loot;
using Backend.GameServer.State;

namespace Backend.Definitions.Market;

/// <summary>
/// One line of a parcel or a loot table. Its element says what it drops. Shards go only to what the player owns and can still
/// raise, so nobody joins from a parcel.
/// </summary>
internal sealed class LootRow
{
    private readonly Kind _kind;
    private readonly Gate _gate;
    private readonly Amount _amount = new(1, 1, Unit.Pieces);
    private readonly Holdable? _goods;
    private readonly Rarity _rarity;
    private readonly LootTable? _table;
    private readonly double _coefficient;
    private readonly Localized? _name;

    /// <param name="source">The row's element.</param>
    /// <param name="isWeighted">In a table every row needs a "chance"; in a parcel a row without one is certain.</param>
    public LootRow(Source source, bool isWeighted)
    {
        _kind = source.Kind<Kind>();
        _gate = new Gate(source);
        Percent = isWeighted || source.Has("chance") ? source.Integer("chance") : 100;
        if (_kind is Kind.Goods or Kind.Patches or Kind.SpareParts or Kind.CurioPatches or Kind.Glim)
            _amount = Amount.Read(source, "amount");

        switch (_kind)
        {
            case Kind.Goods:
                _goods = source.Reference<Holdable>("of");
                break;
            case Kind.Patches:
                _rarity = source.Choice<Rarity>("rarity");
                break;
            case Kind.OneOf:
                _table = source.Reference<LootTable>("table");
                _amount = source.Has("times") ? _amount with { Most = source.Integer("times") } : _amount;
                break;
            case Kind.GlimShare:
                _coefficient = source.Number("coefficient");
                _name = source.Localized("name");
                break;
        }

        if (Percent > 100)
            throw source.Problem("\"chance\" is a percentage, and cannot be above 100");
        if (_amount is { Least: 0 } or { Unit: Unit.Lots })
            throw source.Problem("\"amount\" must begin above 0, and cannot be in lots, which differ from member to member");
        if (_goods is { HasLevels: true })
            throw source.Problem("\"of\" must be a currency or a material");
    }

    private enum Kind { Goods, Patches, SpareParts, CurioPatches, Outfit, OneOf, Glim, GlimShare }

    public int Percent { get; }

    /// <summary>The row as it stands for this player now; null if it is not open, or has nobody to go to.</summary>
    /// <param name="player">Whose agents, generators and costumes it can go to.</param>
    /// <param name="operation">Limits those to its own, and its stage scales the amount.</param>
    /// <param name="times">Multiplies the amount.</param>
    public Drop? Resolve(Player player, Operation operation, int times)
    {
        if (!_gate.IsOpenTo(player))
            return null;

        var chance = Percent / 100.0;
        var scale = times * _amount.Scale(operation.Stage);
        var definition = operation.Definition;
        return _kind switch
        {
            Kind.Goods => OneOf([_goods!], DropLabel.Of(_goods!)),
            Kind.Glim => OneOf([definition], DropLabel.IdleCurrency),
            Kind.GlimShare => new EarningsDrop(chance, _coefficient * times, _name!),
            Kind.OneOf => _table!.Resolve(player, operation, chance, times * _amount.Most),
            Kind.Patches =>
                OneOf(Raisable(definition.Agents.Where(agent => agent.Rarity == _rarity)), DropLabel.Shards("Agent", _rarity)),
            Kind.SpareParts =>
                OneOf(Raisable(operation.Stage.Rooms.Select(room => room.Generator)), DropLabel.Shards("Generator")),
            Kind.CurioPatches => OneOf(Raisable(definition.Collectors?.Members ?? []), DropLabel.Shards("Collector")),
            _ => OneOf(UnownedCostumes(), DropLabel.Shards("Costume")),
        };

        Drop? OneOf(IReadOnlyList<Grantable> candidates, Fields label) =>
            candidates is [] ? null : new GoodsDrop(chance, _amount.Least * scale, _amount.Most * scale, candidates, label);

        // Those who have enough for their next level come into it only when all have.
        Grantable[] Raisable(IEnumerable<Upgradable> items)
        {
            var open = items.Where(player.CanRaise).ToList();
            return open.Exists(player.LacksShards) ? [.. open.Where(player.LacksShards)] : [.. open];
        }

        Grantable[] UnownedCostumes() =>
        [
            .. definition.Agents.Where(agent => player[agent].Level > 0)
                .SelectMany(agent => agent.Costumes)
                .Where(costume => player[costume].Level == 0),
        ];
    }
}
