using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.GameServer.State;

namespace Backend.GameServer.Loot;

/// <summary>
/// One possible outcome of a loot box, for one player at one moment. The same object is rolled and is described to the
/// client, so the odds that are shown are the odds that are rolled.
/// </summary>
/// <param name="Chance">From 0 to 1.</param>
/// <param name="Least">The smallest amount that it can bring, of whatever it is.</param>
/// <param name="Most">The largest.</param>
internal abstract record Drop(double Chance, int Least, int Most)
{
    /// <summary>Gives the outcome. Whether it drops at all has been decided by the caller.</summary>
    public abstract IssuedReward Roll(Turn turn, Operation operation, Random dice);

    /// <summary>Its entry in the client's table of drop rates.</summary>
    public abstract Fields Record(string language);

    protected Fields Entry(Fields label) =>
        new(label) { ["chance"] = Chance, ["min_quantity"] = Least, ["max_quantity"] = Most };
}

/// <summary>An amount of one of the candidates. All amounts, and all candidates, are equally likely.</summary>
internal sealed record GoodsDrop(double Chance, int Least, int Most, IReadOnlyList<Grantable> Candidates, Fields Label)
    : Drop(Chance, Least, Most)
{
    public override IssuedReward Roll(Turn turn, Operation operation, Random dice) =>
        Candidates[dice.Next(Candidates.Count)].Give(turn, operation, dice.Next(Least, Most + 1));

    public override Fields Record(string language) => Entry(Label);
}

/// <summary>Exactly one of several drops, whose chances add up to 1.</summary>
internal sealed record ChoiceDrop(double Chance, Localized Name, string Icon, IReadOnlyList<Drop> Options)
    : Drop(Chance, Options.Min(option => option.Least), Options.Max(option => option.Most))
{
    public override IssuedReward Roll(Turn turn, Operation operation, Random dice)
    {
        var rest = dice.NextDouble();
        var chosen = Options.FirstOrDefault(option => (rest -= option.Chance) < 0, Options[^1]);
        return chosen.Roll(turn, operation, dice);
    }

    public override Fields Record(string language) => Entry(
        new Fields
        {
            ["type"] = 2,
            ["drop_rate_name"] = Name[language],
            ["drop_rate_icon"] = Art.GeneralIcon(Icon),
            ["sub_table"] = Options.Select(option => option.Record(language)),
        });
}

/// <summary>A share of all the idle currency that the operation has earned.</summary>
internal sealed record EarningsDrop(double Chance, double Coefficient, Localized Name) : Drop(Chance, Least: 1, Most: 1)
{
    public override IssuedReward Roll(Turn turn, Operation operation, Random dice) =>
        operation.Definition.GiveIdleCurrency(turn, operation, Math.Floor(operation.Earned * Coefficient));

    public override Fields Record(string language) => new()
    {
        ["type"] = 5,
        ["chance"] = Chance,
        ["coefficient"] = Coefficient,
        ["drop_rate_name"] = Name[language],
    };
}

/// <summary>The fields by which the client tells what kind of goods an entry of drop rates stands for.</summary>
internal static class DropLabel
{
    public static Fields IdleCurrency => new() { ["type"] = 3 };

    public static Fields Of(Grantable resource) => new() { ["type"] = 1, ["reward"] = new Reward(resource, 1).Record() };

    public static Fields Shards(string category, Rarity rarity = default) =>
        new() { ["type"] = 4, ["category"] = category, ["rarity"] = (int)rarity };
}
