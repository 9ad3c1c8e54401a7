using Backend.Definitions.Reading;
using Backend.GameServer;
using Backend.GameServer.Loot;
using Backend.GameServer.State;

namespace Backend.Definitions.Market;

/// <summary>A loot box. Each of its rows drops by itself, and all are rolled at the moment it is given.</summary>
internal sealed class ParcelDefinition(Source source) : Grantable(source, "loot_box_archetype", $"loot_box.{source.Key}")
{
    private readonly Localized _name = source.Localized("name");
    private readonly string _icon = source.Text("icon");
    private readonly string _look = source.Text("look");
    private readonly LootRow[] _rows = [.. source.Children(atLeast: 1).Select(row => new LootRow(row, isWeighted: false))];

    /// <summary>What it would drop for this player now. Both the roll and the odds that are shown start from this.</summary>
    public IEnumerable<Drop> DropsFor(Player player, Operation operation) =>
        _rows.Select(row => row.Resolve(player, operation, times: 1)).OfType<Drop>();

    public override IssuedReward Give(Turn turn, Operation operation, int quantity)
    {
        var dice = turn.NewDice();
        var contents = new List<IssuedReward>();
        for (var opened = 0; opened < quantity; opened++)
        {
            contents.AddRange(DropsFor(turn.Player, operation)
                .Where(drop => dice.NextDouble() < drop.Chance)
                .Select(drop => drop.Roll(turn, operation, dice)));
        }

        var issued = new IssuedReward(turn.Player.NewId(), Id, quantity);
        turn.Attach("loot_box_result", new { id = issued.Id, rewards = contents.Select(reward => reward.Record()) });
        return issued;
    }

    protected override object Fields(string language) =>
        new { name = _name[language], icon = Art.GeneralIcon(_icon), reveal_asset = Art.ParcelOpening(_look) };
}

/// <summary>
/// Stands in a list of promised rewards for one draw from a table. It is given as what was drawn, for the main operation. Its
/// quantity multiplies the amount.
/// </summary>
internal sealed class ContextualLootDefinition(Source source)
    : Grantable(source, "contextual_loot", $"contextual_loot.{source.Key}")
{
    private readonly Localized _name = source.Localized("name");
    private readonly LootTable _table = source.Reference<LootTable>("table");

    public override IssuedReward Give(Turn turn, Operation operation, int quantity) =>
        _table.Resolve(turn.Player, turn.Player.Main, chance: 1, times: quantity)?.Roll(turn, turn.Player.Main, turn.NewDice())
        ?? new IssuedReward(turn.Player.NewId(), Id, Quantity: 0);

    protected override object Fields(string language) => new { name = _name[language] };
}
