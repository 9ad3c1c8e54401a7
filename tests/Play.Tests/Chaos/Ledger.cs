using System.Globalization;
using System.Text.Json.Nodes;
using System.Xml.Linq;
using Backend.Definitions;
using Engine.Platform;
using Microsoft.AspNetCore.WebUtilities;
using Varrow.Tools.Climb;

namespace Play.Tests.Chaos;

/// <summary>
/// A third set of books. It enters each request that the backend has accepted, once, and takes prices, payouts and rewards
/// from the <see cref="Rulebook"/>. Of the replies it believes only which id is whose, and what the dice decided.
/// </summary>
internal sealed partial class Ledger
{
    private readonly Rulebook _rules = new();
    private readonly Dictionary<long, string> _names = [];
    private readonly Dictionary<string, int> _quantities = [];
    private readonly Dictionary<string, int> _levels = [];
    private readonly Queue<double> _unclaimedGlim = [];
    private readonly Queue<double> _unclaimedNaps = [];
    private readonly HashSet<double> _claimedGrants = [];
    private List<long> _generatorIds = [];
    private List<long> _goalIds = [];
    private Room[] _rooms = [];
    private int[] _goalsClaimed = [];
    private int _stageIndex;
    private double _balance;
    private double _turnover;

    public Ledger()
    {
        // A parcel can hold things whose definitions the client has not asked for yet.
        foreach (var (_, record) in DefinitionCheck.Records(ContentFolder.Shipped))
            LearnIds(JsonNode.Parse(record.GetRawText()));
        BeginStage();
    }

    public int UnclaimedGifts => _unclaimedGlim.Count + _unclaimedNaps.Count;

    private XElement Stage => _rules.Stage(_stageIndex);

    public void EnterGift(string symbol, int quantity, double now)
    {
        var gift = _rules[_rules.IdOf(symbol)];
        if (gift == _rules.Climb)
            _unclaimedGlim.Enqueue(quantity);
        else if (gift.Name == "time_skip")
            _unclaimedNaps.Enqueue(Math.Floor(AutomatedPerSecond(now) * gift.Number("seconds") * quantity));
        else
            Give([(gift.Text("id"), quantity)]);
    }

    public void Enter(string path, string form, string reply, double now)
    {
        var (fields, commands) = Read(form);
        var answer = JsonNode.Parse(reply)!;
        commands.ForEach(Enter);
        switch (path)
        {
            case "user":
                LogIn(now);
                break;
            case "idle/claim_goal":
                var slot = _goalIds.IndexOf((long)fields["goal_id"]);
                Give(Stage.Elements("goals").ElementAt(slot).Elements().ElementAt(_goalsClaimed[slot]++).Goods("reward"));
                break;
            case "idle/claim_unit_target_rewards":
                PayMilestones();
                break;
            case "idle/collect_ad":
                PayAd("direct_ad", isMultiplied: false);
                break;
            case "idle/collect_floating_ad":
                PayAd("floating_ad", isMultiplied: true);
                break;
            case "idle/ascend":
                Give(Stage.Elements("fight").Last(tier => tier.Number("score") <= fields["score"]).Goods("reward"));
                PayMilestones();
                _stageIndex++;
                BeginStage();
                break;
            case "agent/purchase_level" or "agent/purchase_costume_level" or "idle/purchase_generator_level":
                Raise(_rules[_names[(long)fields["id"]]]);
                break;
            case "resource/purchase_direct":
                EnterPurchase(QueryHelpers.ParseQuery(form)["listing"]!, answer, now);
                break;
            case "trade/execute":
                EnterTrade(answer);
                break;
        }
        OpenParcels(answer);
        LearnIds(answer);
    }

    /// <summary>For a game with no request under way, and no purchase unsent.</summary>
    public void AuditStage(ScreenlessGame game)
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

    /// <summary>For a game that has just logged in. Later, news of a gift may be on its way.</summary>
    public void AuditPossessions(Game.Account.Character owner)
    {
        IEnumerable<(long Id, int Quantity, int Level)> held =
        [
            .. owner.wallet.Select(currency => (currency.id, currency.quantity, 0)),
            .. owner.materials.Select(material => (material.id, material.quantity, 0)),
            .. owner.collection.Select(agent => (agent.id, agent.quantity, agent.level)),
            .. owner.costumes.Select(costume => (costume.id, costume.quantity, costume.level)),
            .. owner.generatorUpgrades.Select(upgrade => (upgrade.id, upgrade.quantity, upgrade.level)),
        ];
        Assert.Equal(
            Sorted(_quantities.Keys.Union(_levels.Keys).Select(id => (id, _quantities.GetValueOrDefault(id), LevelOf(id)))),
            Sorted(held.Select(item => (_names[item.Id], item.Quantity, item.Level))));

        static string[] Sorted(IEnumerable<(string, int, int)> items) =>
            [.. items.Where(item => item is not (_, 0, 0)).Select(item => $"{item}").Order()];
    }

    private void PayAd(string element, bool isMultiplied)
    {
        var ad = _rules.Climb.Element(element)!;
        var purses = ad.Number("purses") * (isMultiplied ? ad.Number("multiplier") : 1);
        Give([(ad.Text("currency"), (int)(purses * Stage.Number("purse")))]);
    }

    private static (Entry Fields, List<Entry> Commands) Read(string form)
    {
        var (fields, commands) = (new Entry(""), new List<Entry>());
        foreach (var field in new QueryStringEnumerable(form))
        {
            var name = field.DecodeName().ToString().Split(['[', ']'], StringSplitOptions.RemoveEmptyEntries);
            var value = field.DecodeValue();
            if (name is ["commands", "cmd"])
                commands.Add(new Entry(value.ToString()));
            else if (double.TryParse(value.Span, CultureInfo.InvariantCulture, out var number))
                (name[0] == "commands" ? commands[^1] : fields)[name[^1]] = number;
        }
        return (fields, commands);
    }

    private void Enter(Entry command)
    {
        var change = command.Name switch
        {
            "purchase" or "automate" or "increment" => -Build(RoomOf(command), command),
            "collect" => Collect(RoomOf(command), command),
            "currency_grant" => Claim(command["grant_id"], _unclaimedGlim),
            "time_skip" => Claim(command["time_skip_id"], _unclaimedNaps),
            "reentry_boost" => command["payout"],
            "advance_boost" => AdvanceBoost(command["time"]),
            _ => 0,
        };
        _balance += change;
        _turnover += Math.Abs(change);
    }

    private Room RoomOf(Entry command) => _rooms[_generatorIds.IndexOf((long)command["generator_id"])];

    private double Claim(double id, Queue<double> unclaimed)
    {
        Assert.True(_claimedGrants.Add(id), $"The grant {id} was paid twice.");
        return unclaimed.Dequeue();
    }

    private void BeginStage()
    {
        _rooms = [.. Stage.Elements("room").Select(room => new Room(room, _rules[room.Text("milestones")]))];
        foreach (var room in _rooms)
            _levels.TryAdd(room.Generator, 1);
        _goalsClaimed = new int[Stage.Elements("goals").Count()];
        _balance = _turnover = Stage.Number("start_currency");
    }

    private void PayMilestones()
    {
        var rewards = Stage.Elements("milestone").ToList();
        foreach (var room in _rooms)
        {
            for (; room.MilestonesPaid < room.Milestones.Count(); room.MilestonesPaid++)
            {
                var reward = rewards[Math.Min(room.MilestonesPaid, rewards.Count - 1)];
                if (reward.Attribute("agent_shards") is { } shards)
                    Give([(_rules.FirstAgentOf(room.Generator), (int)shards)]);
                else if (reward.Attribute("generator_shards") is { } measures)
                    Give([(room.Generator, (int)measures * (int)Stage.Number("measure"))]);
                else
                    Give(reward.Goods("reward"));
            }
        }
    }

    private int LevelOf(string id) => _levels.GetValueOrDefault(id);

    /// <summary>The first shard of an agent or a costume is the thing itself.</summary>
    private void Give(IEnumerable<(string Id, int Quantity)> goods)
    {
        foreach (var (id, quantity) in goods)
        {
            if (_rules[id].Name == "parcel")
            {
                _parcelsOwed += quantity;
                continue;
            }

            var joins = quantity > 0 && _rules[id].Name.LocalName is "agent" or "costume" && _levels.TryAdd(id, 1);
            _quantities[id] = _quantities.GetValueOrDefault(id) + quantity - (joins ? 1 : 0);
        }
    }

    private void Raise(XElement item)
    {
        var id = item.Text("id");
        var step = item.Name == "costume"
            ? item.Elements("level").ElementAt(LevelOf(id))
            : _rules[item.Text(item.Name == "agent" ? "rarity" : "upgrades")].Elements("level").ElementAt(LevelOf(id) - 1);
        var price = step.Goods("cost").Append((Id: id, Quantity: (int?)step.Attribute("shards") ?? 0));
        Give(price.Select(due => (due.Id, -due.Quantity)));
        _levels[id] = LevelOf(id) + 1;
    }

    private void LearnIds(JsonNode? node)
    {
        switch (node)
        {
            case JsonObject definition when definition["full_resource_symbol"] is { } symbol:
                _names[(long)definition["id"]!] = _rules.IdOf((string)symbol!);
                break;
            case JsonObject operation when operation["generators"] is { } generators:
                (_generatorIds, _goalIds) = (Ids(generators), Ids(operation["goals"]!));
                LearnIds(operation["trade"]);
                break;
            case JsonObject trade when trade["ask"] is { } ask:
                _ask = ((long)ask["id"]!, (int)ask["amount"]!);
                break;
            case JsonObject record:
                record.ToList().ForEach(member => LearnIds(member.Value));
                break;
            case JsonArray list:
                list.ToList().ForEach(LearnIds);
                break;
        }

        static List<long> Ids(JsonNode list) => [.. list.AsArray().Select(item => (long)item!["id"]!)];
    }

    /// <summary>The numbers of a command, or of a request itself.</summary>
    private sealed class Entry(string name) : Dictionary<string, double>
    {
        public string Name => name;
    }
}
