using System.Xml.Linq;
using Varrow.Tools.Climb;

namespace Play.Tests.Chaos;

/// <summary>The ledger's pages for one operation, the climb or an event: its balance, generators, goals and score.</summary>
internal sealed partial class OperationBooks
{
    /// <summary>The backend ends the starter event that much early for a client whose countdown is over.</summary>
    private const double EarlySeconds = 2;

    private readonly Rulebook _rules;
    private readonly Holdings _holdings;
    private readonly Queue<double> _unclaimedGlim = [];
    private readonly Queue<double> _unclaimedNaps = [];
    private readonly HashSet<long> _claimedGrants = [];
    private Room[] _rooms = [];
    private int[] _goalsClaimed = [];
    private int _stageIndex;
    private double _balance;
    private double _turnover;
    private double _earned;
    private double _endsAt;
    private (double Least, double Most)? _finalScore;

    public OperationBooks(XElement definition, Rulebook rules, Holdings holdings, double now)
    {
        _rules = rules;
        _holdings = holdings;
        Definition = definition;
        Event = rules.EventOf(definition);
        _endsAt = Event is null ? double.MaxValue : StartOfEvent(Event, now) + Event.Number("duration");
        BeginStage();
    }

    public XElement Definition { get; }

    /// <summary>Null for the climb.</summary>
    public XElement? Event { get; }

    public XElement Stage => _rules[Definition.Words("stages")[_stageIndex]];

    public int Purse => (int?)Stage.Attribute("purse") ?? 20;

    public int Measure => (int?)Stage.Attribute("measure") ?? 1;

    public List<long> GeneratorIds { get; set; } = [];

    public List<long> GoalIds { get; set; } = [];

    /// <summary>How often each listing has been bought, by its symbol.</summary>
    public Dictionary<string, int> TimesBought { get; } = [];

    public int UnclaimedGrants => _unclaimedGlim.Count + _unclaimedNaps.Count;

    public void GrantGlim(double amount) => _unclaimedGlim.Enqueue(amount);

    public void GrantNap(double seconds, double now) => _unclaimedNaps.Enqueue(Math.Floor(AutomatedPerSecond(now) * seconds));

    public void Enter(Form command, double now)
    {
        var change = command.Name switch
        {
            "purchase" or "automate" or "increment" => -Build(RoomOf(command), command),
            "collect" => Collect(RoomOf(command), command),
            "currency_grant" => Claim(command.Id("grant_id"), _unclaimedGlim),
            "time_skip" => Claim(command.Id("time_skip_id"), _unclaimedNaps),
            "reentry_boost" => command["payout"],
            "advance_boost" => AdvanceBoost(command["time"]),
            _ => 0,
        };
        _balance += change;
        _turnover += Math.Abs(change);
        _earned += Math.Max(0, change);
        if (Event?.Attribute("last_call") is { } lastCall && _earned >= Event.Elements("threshold").Last().Number("score"))
            _endsAt = Math.Min(_endsAt, now + (double)lastCall);
    }

    /// <summary>The first request after an event's end fixes its score, before that request's commands count.</summary>
    public void FixScoreIfOver(double now)
    {
        if (now < _endsAt - EarlySeconds)
            _finalScore = null;
        else
            _finalScore ??= (EarnedBy(_endsAt - EarlySeconds), EarnedBy(_endsAt));
    }

    public void AuditFinalScore(double score)
    {
        Assert.True(_finalScore.HasValue, "An event was claimed before its end.");
        Assert.InRange(score, _finalScore.Value.Least * (1 - Rounding), _finalScore.Value.Most * (1 + Rounding));
    }

    /// <summary>Answers the reward.</summary>
    public IEnumerable<(string Id, int Quantity)> ClaimGoal(long id)
    {
        var slot = GoalIds.IndexOf(id);
        return Stage.Elements("goals").ElementAt(slot).Elements().ElementAt(_goalsClaimed[slot]++).Goods("reward");
    }

    /// <summary>
    /// Adds the rewards of the goals that the lamp has claimed. The books cannot tell which were met, but the next ones of each
    /// slot, and nothing else, must make up what was paid.
    /// </summary>
    public IEnumerable<(string Id, int Quantity)> AddClaimedGoals(
        IEnumerable<(string Id, int Quantity)> due, IEnumerable<(string Id, int Quantity)> paid)
    {
        var choices = new[] { due };
        foreach (var (slot, goals) in Stage.Elements("goals").Index())
        {
            var ahead = goals.Elements().Skip(_goalsClaimed[slot]).Select(goal => goal.Goods("reward")).ToList();
            var runs = Enumerable.Range(0, ahead.Count + 1).Select(count => ahead.Take(count).SelectMany(reward => reward));
            choices = [.. choices.SelectMany(_ => runs, (goods, run) => goods.Concat(run))];
        }
        return choices.First(goods => Sums(goods).SetEquals(Sums(paid)));

        static HashSet<(string, int)> Sums(IEnumerable<(string Id, int Quantity)> goods) =>
            [.. goods.GroupBy(each => each.Id, (id, like) => (id, like.Sum(each => each.Quantity)))];
    }

    /// <summary>Answers the rewards.</summary>
    public List<(string Id, int Quantity)> ClaimMilestones()
    {
        var rewards = Stage.Elements("milestone").ToList();
        var goods = new List<(string, int)>();
        foreach (var room in _rooms)
        {
            for (; room.MilestonesPaid < room.Milestones.Count(); room.MilestonesPaid++)
            {
                var reward = rewards[Math.Min(room.MilestonesPaid, rewards.Count - 1)];
                if (reward.Attribute("agent_shards") is { } shards)
                    goods.Add((_rules.FirstAgentOf(room.Generator), (int)shards));
                else if (reward.Attribute("generator_shards") is { } measures)
                    goods.Add((room.Generator, (int)measures * Measure));
                else
                    goods.AddRange(reward.Goods("reward"));
            }
        }
        return goods;
    }

    public void BeginNextStage()
    {
        var stages = Definition.Words("stages");
        if (++_stageIndex == stages.Length)
            _stageIndex = Array.IndexOf(stages, Definition.Text("rerun_from"));
        BeginStage();

        // A nap that is claimed late is worth what runs by then, which is nothing.
        for (var naps = _unclaimedNaps.Count; naps > 0; naps--)
        {
            _unclaimedNaps.Dequeue();
            _unclaimedNaps.Enqueue(0);
        }
    }

    /// <summary>For a game with no request under way, and no purchase unsent.</summary>
    public void Audit(ScreenlessGame game)
    {
        var operation = game.Operation;
        Assert.Equal(_stageIndex, operation.currentStageIndex);
        Assert.Equal(_balance, operation.ServerCurrencyAmount, tolerance: _turnover * 1e-12);
        Assert.Equal(game.Simulation.ControllerQueue.PredictServerValue(), operation.amount, operation.cumulativeAmount * 1e-12);
        Assert.Equal(_goalsClaimed, operation.Goals.Select(goal => goal.goalIndex));
        Assert.Equal(_rooms.Sum(room => room.Milestones.Count() - room.MilestonesPaid), operation.PendingUnitTargetRewards);
        Assert.Equal(
            _rooms.Select(room => (room.Units, room.IsAutomated)),
            game.Stage.generators.Select(generator => (generator.generatorSavedData.generatorUnit, generator.IsAutomated())));
    }

    /// <summary>A recurring event follows its calendar; the starter event begins when it is entered.</summary>
    private static double StartOfEvent(XElement liveEvent, double now) =>
        liveEvent.Is("recurring_event") ? now - (now - liveEvent.Number("offset")) % liveEvent.Number("period") : now;

    private Room RoomOf(Form command) => _rooms[GeneratorIds.IndexOf(command.Id("generator_id"))];

    private double Claim(long id, Queue<double> unclaimed)
    {
        Assert.True(_claimedGrants.Add(id), $"The grant {id} was paid twice.");
        return unclaimed.Dequeue();
    }

    private void BeginStage()
    {
        _rooms = [.. Stage.Elements("room").Select(room => new Room(room, _rules[room.Text("milestones")]))];
        foreach (var room in _rooms)
            _holdings.Levels.TryAdd(room.Generator, 1);
        _goalsClaimed = new int[Stage.Elements("goals").Count()];
        _balance = _turnover = Stage.Number("start_currency");
    }
}
