using System.Globalization;
using System.Xml.Linq;

namespace Play.Tests.Chaos;

// Client and backend could agree on earnings that are too many or too few. Here each collection is held against the time that
// it stands for: between two of them, a generator has run at no less than its old rate and no more than its new one.
internal sealed partial class OperationBooks
{
    private const double Rounding = 1e-9;

    private double _boostEnd;

    private XElement Boost => _rules.Climb.Element("boost")!;

    /// <summary>For a game that has just sent all its collections.</summary>
    public void AuditProductionUpTo(double now) => Assert.All(
        _rooms.Where(room => room.IsAutomated), room => Assert.InRange(now - room.Last.Time, 0, room.Last.Cycle + 5));

    private double AdvanceBoost(double time)
    {
        _boostEnd = Math.Min(Math.Max(_boostEnd, time) + Boost.Number("increment"), time + Boost.Number("max"));
        return 0;
    }

    private double BoostAt(double time) => time < _boostEnd ? Boost.Number("multiplier") : 1;

    /// <summary>Answers the price.</summary>
    private double Build(Room room, Form command)
    {
        if (command.Name == "automate")
        {
            room.IsAutomated = true;
            return room.Rules.Number("automate");
        }

        if (command.Name == "purchase")
        {
            room.Units++;
            room.Last = ReadAsOf(room, command["time"]);
            return room.Rules.Number("buy");
        }

        var (first, growth, price) = (room.Rules.Number("unit_cost"), room.Rules.Number("ramping"), 0.0);
        for (var left = command["amount"]; left > 0; left--)
            price += Math.Ceiling((growth - 1) * (Math.Pow(growth, room.Units++ - 1) * first) + first);
        return price;
    }

    private double Collect(Room room, Form command)
    {
        var (then, now) = (room.Last, Read(room, command["time"]));
        var (seconds, cycles, each) = (now.Time - then.Time, command["count"], command["payout"] / command["count"]);
        var what = $"{room.Generator} paid {cycles} cycles of {each} for {seconds} s, from {then} to {now}";

        Assert.True((cycles - 1) * now.Cycle <= seconds + 1, $"Too many: {what}");

        // What remains of a cycle that a new speed has cut short is not paid.
        Assert.True(!then.IsAutomated || (cycles + 2) * then.Cycle + 2 >= seconds, $"Too few: {what}");

        var (leastBoost, mostBoost) = (Math.Min(then.Boost, BoostAt(now.Time + 1)), BoostAt(then.Time - 1));
        Assert.True(each >= then.Payout * leastBoost * (1 - Rounding), $"Too little: {what}");
        Assert.True(each <= now.Payout * mostBoost * (1 + Rounding), $"Too much: {what}");

        room.Last = ReadAsOf(room, now.Time);
        return command["payout"];
    }

    /// <summary>What has been earned by then, with what automated generators make meanwhile.</summary>
    private double EarnedBy(double time) => _earned + _rooms.Where(room => room.IsAutomated)
        .Sum(room => Read(room, time).PerSecond * Math.Max(0, time - room.Last.Time));

    private double AutomatedPerSecond(double time) =>
        _rooms.Where(room => room.IsAutomated).Sum(room => Read(room, time).PerSecond);

    private Reading Read(Room room, double time) => Read(room, time, _holdings.Levels);

    /// <summary>Without the levels that have reached the backend before a command which is older than they are.</summary>
    private Reading ReadAsOf(Room room, double time) => Read(room, time, _holdings.LevelsAt(time));

    private Reading Read(Room room, double time, Dictionary<string, int> levels) => new(
        time,
        room.Units * room.Rules.Number("payout") * Factor(room, "payout", levels),
        room.Rules.Number("cycle") / Factor(room, "speed", levels),
        BoostAt(time),
        room.IsAutomated);

    private double Factor(Room room, string category, Dictionary<string, int> levels)
    {
        var ofMembers =
            from owned in levels
            from bonus in _rules[owned.Key].Elements("bonus")
            where bonus.Text("category") == category && bonus.Words("for").Contains(room.Generator)
            select double.Parse(bonus.Words("amounts")[owned.Value - 1], CultureInfo.InvariantCulture);
        var level = levels.GetValueOrDefault(room.Generator, 1);
        var ofUpgrade =
            from bonus in _rules[_rules[room.Generator].Text("upgrades")].Elements("bonus")
            where bonus.Text("category") == category
            select double.Parse(bonus.Words("amounts")[level - 1], CultureInfo.InvariantCulture);
        var ofMilestones = room.Milestones.LastOrDefault(at => at.Parent!.Text("category") == category)?.Number("amount") ?? 1;
        return ofMembers.Concat(ofUpgrade).Aggregate(ofMilestones, (product, factor) => product * factor);
    }

    /// <summary>How a generator stood at one moment. The payout is that of a cycle, without the boost.</summary>
    private readonly record struct Reading(double Time, double Payout, double Cycle, double Boost, bool IsAutomated)
    {
        public double PerSecond => Payout * Boost / Cycle;
    }

    private sealed class Room(XElement rules, XElement milestones)
    {
        public XElement Rules => rules;

        public string Generator => rules.Text("generator");

        public int Units { get; set; }

        public bool IsAutomated { get; set; }

        public int MilestonesPaid { get; set; }

        /// <summary>At its purchase, or its last collection.</summary>
        public Reading Last { get; set; }

        /// <summary>Those that are reached.</summary>
        public IEnumerable<XElement> Milestones => milestones.Elements().Where(at => at.Number("units") <= Units);
    }
}
