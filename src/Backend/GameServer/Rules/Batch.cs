/*
 * Applies the commands of a request to one operation, in the order in which they were sent. Apply
 * splits the form into commands, has Run carry out each one and passes the change of balance that
 * it answers to Book. The batch keeps the running balance to itself and writes it to the operation
 * at the end, but generators, goals, boosts and grants change as the commands run. A refusal is
 * thrown and nothing here undoes the earlier commands, so the turn must not be saved after one.
 */
using Backend.Definitions.Idle;
using Backend.GameServer.State;
using Backend.Http;
using Tickwork;
using Generator = Backend.GameServer.State.Generator;

namespace Backend.GameServer.Rules;

/// <summary>
/// Replays the commands of one request. The client has already done all of this and predicted the balance, so amounts are
/// checked against the definitions but then taken as sent, and added as the client added them: same start, same order,
/// same compensated step. A command is applied or fails the whole request; skipping one would end in a desync.
/// </summary>
internal sealed class Batch
{
    private const string FieldPrefix = "commands[][";
    private const int MaxUnitsAtOnce = 10_000;

    /// <summary>How far two honest computations of one amount may lie apart, relatively.</summary>
    private const double Rounding = 1e-9;

    private readonly Turn _turn;
    private readonly Operation _operation;
    private CompensatedSum _balance;
    /// <summary>
    /// The opening balance and all changes, added up without their signs. It is the scale for
    /// rounding errors: after a turnover of 1e12, a balance may fall to -1000 and still pass.
    /// </summary>
    private double _turnover;
    /// <summary>
    /// The best production possible, worked out at the first collect and kept for later ones until
    /// a boost changes.
    /// </summary>
    private Production? _production;
    private bool _hasReentryBoost;

    private Batch(Turn turn, Operation operation)
    {
        _turn = turn;
        _operation = operation;
        _balance = new CompensatedSum(operation.Balance);
        _turnover = Math.Abs(operation.Balance);
    }

    public static bool IsIn(Form request) => request.Fields.Any(field => IsCommandField(field.Name));

    public static void Apply(Turn turn, Operation operation, Form request)
    {
        turn.NoteBatch();
        var batch = new Batch(turn, operation);
        foreach (var command in Split(request))
            batch.Book(batch.Run(command));

        // Only now: the client merges the boosts of a batch into the first, ahead of the earnings that the others multiply.
        Require(operation.Unboosted >= -batch._turnover * Rounding || !batch._hasReentryBoost,
            "There are no earnings that this boost could multiply.");
        // An infinite or NaN amount stays in the turnover whatever follows it, so one test at the
        // end covers every command.
        Require(double.IsFinite(batch._turnover + operation.Earned), "These amounts are too large to count.");
        operation.Balance = batch._balance.Value;
        // Comes last, so that the goals are measured against the final balance and generators.
        turn.MeasureGoals(operation);
    }

    private static bool IsCommandField(string name) => name.StartsWith(FieldPrefix, StringComparison.Ordinal);

    private static IEnumerable<Form> Split(Form request)
    {
        var commands = new List<List<(string, string)>>();
        foreach (var (fullName, value) in request.Fields.Where(field => IsCommandField(field.Name)))
        {
            // Trimmed, not cut: the client sends the id of a time skip without the closing bracket.
            var name = fullName[FieldPrefix.Length..].TrimEnd(']');
            // Each "cmd" field opens a new command, and the fields after it belong to it: cmd,
            // generator_id, time, cmd, amount makes two commands of three and two fields. Fields
            // ahead of the first "cmd" get a form of their own, as there is no earlier one to add
            // them to.
            if (name == "cmd" || commands.Count == 0)
                commands.Add([]);
            commands[^1].Add((name, value));
        }

        return commands.Select(fields => new Form(fields));
    }

    /// <summary>Answers the change of the balance.</summary>
    private double Run(Form command) => command.Text("cmd") switch
    {
        "purchase" => Purchase(command),
        "automate" => Automate(command),
        "increment" => Increment(command),
        "collect" => Collect(command),
        "reentry_boost" => ReentryBoost(command),
        "time_skip" => ClaimGrant(command.Id("time_skip_id"), isTimeSkip: true),
        "currency_grant" => ClaimGrant(command.Id("grant_id"), isTimeSkip: false),
        "advance_boost" => AdvanceBoost(command),
        "cheat" => Cheat(command),
        "forced_idle" => ForcedIdle(command),
        var other => throw Refusal.Malformed($"There is no command {Refusal.Quote(other)}."),
    };

    /// <summary>A change of 0 is added too: the step carries the compensation over, on the client as well.</summary>
    private void Book(double change)
    {
        // The turnover has to include this change before the check below, which derives its
        // tolerance from it.
        _balance = _balance.Plus(change);
        _turnover += Math.Abs(change);
        if (change < 0)
        {
            Require(_balance.Value >= -_turnover * Rounding, "There is not enough idle currency for this.");
            _operation.Count(GoalType.SpendIdleCurrency, -change);
            return;
        }

        // Unboosted is what a re-entry boost may still multiply; ReentryBoost takes its share off
        // again.
        _operation.Earned += change;
        _operation.Unboosted += change;
        _operation.Count(GoalType.CollectIdleCurrency, change);
        _operation.Count(GoalType.DynamicCollectIdleCurrency, change);
    }

    private double Purchase(Form command)
    {
        var generator = _operation.Generator(command.Id("generator_id"));
        Require(generator.Units == 0, "This generator has been bought already.");
        Require(_turn.Player.Meets(generator.Room.BuyNeeds), "An agent is missing to buy this generator.");
        generator.Units = 1;
        _turn.ProduceAnew(_operation, generator, Time(command));
        // The cost comes from the definition; the client sends none with this command.
        return -generator.Room.CostToBuy;
    }

    private double Automate(Form command)
    {
        // The time is checked for plausibility here too, but not otherwise needed.
        var (generator, _) = Running(command);
        Require(!generator.IsAutomated, "This generator is automated already.");
        Require(_turn.Player.Meets(generator.Room.AutomationNeeds), "An agent is missing to automate this generator.");
        generator.IsAutomated = true;
        return -generator.Room.CostToAutomate;
    }

    private double Increment(Form command)
    {
        var (generator, time) = Running(command);
        var amount = command.Integer("amount", 1, MaxUnitsAtOnce);
        var cost = command.Amount("cost");
        // The price depends on the units owned so far, so it must be worked out before they are
        // increased.
        var price = generator.Room.UnitPrice.OfMany(generator.Units, amount);
        // The client's cost is what gets booked, to keep both balances equal, so it may differ
        // from the price by rounding alone: by 1 at a cost of 1e9.
        Require(Math.Abs(cost - price) <= cost * Rounding, "That is not the price of these units.");

        // Runs while the generator still has its old number of units.
        _turn.ProduceAnew(_operation, generator, time);
        generator.Units += amount;
        var reached = Milestones.Level(generator.Room.Milestones.Units, generator.MilestonesReached, generator.Units);
        // One purchase can pass several milestones: from 2 reached to 4 gives two pending rewards
        // and counts 2 towards the goal.
        var crossed = reached - generator.MilestonesReached;
        generator.MilestonesReached = reached;
        generator.PendingRewards += crossed;
        _operation.Count(GoalType.HitGeneratorUnitTargets, crossed);
        return -cost;
    }

    /// <summary>One command may stand for hours of cycles under changing bonuses, so only upper bounds can be checked.</summary>
    private double Collect(Form command)
    {
        var (generator, time) = Running(command);
        var (count, payout) = (command.Amount("count"), command.Amount("payout"));
        _production ??= Production.AtBest(_turn, _operation);
        // For 10 cycles of at most 50 each, a payout of up to 500 is accepted, plus the rounding.
        var mostPerCycle = _production.Payout(generator) * (1 + Rounding);

        Require(command.Amount("client_unit") <= generator.Units, "This generator does not have that many units.");
        Require(
            command.Amount("client_per_collect") <= mostPerCycle && payout <= count * mostPerCycle,
            "This generator does not make that much.");

        _turn.PayFor(generator, count * _production.Cycle(generator), time);
        // Income cannot be noted later than now, even if the generator is paid further ahead. A
        // missing PaidUntil counts as 0, which NoteIncome ignores in favour of a later time.
        NoteIncome(Math.Min(generator.PaidUntil ?? 0, _turn.Now));
        _operation.Count(GoalType.CollectFromSpecificGenerator, count, generator.Room.Generator);
        return payout;
    }

    private double ReentryBoost(Form command)
    {
        var offer = _operation.IfOpen(_operation.Definition.Ads.Reentry)
            ?? throw Refusal.OutOfStep("This operation has no re-entry boost.");
        var payout = command.Amount("payout");
        // The payout is just the extra part, so the earnings behind it are found by dividing by
        // the multiplier less 1. With a multiplier of 3, a payout of 200 stands for earnings of
        // 100. Unboosted then loses 300 and gets 200 back in Book, so it falls by those 100; Apply
        // refuses the batch if it ends below zero by more than rounding.
        var boosted = payout / (offer.Multiplier - 1);
        _hasReentryBoost = true;

        // The payout is about to be booked like any other gain, but cannot be boosted in its turn.
        _operation.Unboosted -= boosted + payout;
        return payout;
    }

    /// <summary>
    /// The id, the operation and the kind of grant must all match. The grant is removed, so it
    /// cannot be claimed twice, and the amount is the one stored with it, not one from the client.
    /// Its income dates from when it was given, not from the claim.
    /// </summary>
    private double ClaimGrant(long id, bool isTimeSkip)
    {
        var grants = _turn.Player.IdleGrants;
        var grant =
            grants.Find(each => each.Id == id && each.OperationId == _operation.Id && each.Seconds.HasValue == isTimeSkip)
            ?? throw Refusal.NotFound($"Nothing with the id {id} waits to be claimed in this operation.");
        grants.Remove(grant);
        NoteIncome(grant.GivenAt);
        return grant.Amount;
    }

    /// <summary>
    /// Moves forward only, as commands may bring in income of different ages.
    /// </summary>
    private void NoteIncome(double time) => _operation.LastIncomeAt = Math.Max(_operation.LastIncomeAt, time);

    private double AdvanceBoost(Form command)
    {
        var offer = _operation.IfOpen(_operation.Definition.Ads.Boost)
            ?? throw Refusal.OutOfStep("This operation has no boost.");
        var time = Time(command);
        // A boost that has run out or never began has 0 left. With 30 left, an increment of 100
        // and a maximum of 120, the new boost ends 120 from the command's time, not 130.
        var left = Math.Max(0, (_operation.BoostEndsAt ?? time) - time);
        return EndBoostAt(time + Math.Min(left + offer.Increment, offer.Max));
    }

    /// <summary>
    /// Sets the end of the boost directly, without the maximum that AdvanceBoost keeps to.
    /// </summary>
    private double Cheat(Form command)
    {
        _turn.RequireCheats();
        return command.Text("cheat") == "force_boost"
            ? EndBoostAt(command.Amount("boost_time"))
            : throw Refusal.Malformed($"There is no cheat {Refusal.Quote(command.Text("cheat"))}.");
    }

    private double EndBoostAt(double time)
    {
        _operation.BoostEndsAt = time;
        // The cached production was worked out with the old boost, so the next collect must work
        // it out anew.
        _production = null;
        return 0;
    }

    private double ForcedIdle(Form command)
    {
        // The goal counts what TakeRest returns, not the amount sent.
        _operation.Count(GoalType.ForcedIdle, _turn.Player.TakeRest(command.Amount("amount")));
        return 0;
    }

    /// <summary>
    /// Shared by the commands that need a bought generator; it refuses one without units before the
    /// time is read.
    /// </summary>
    private (Generator Generator, double Time) Running(Form command)
    {
        var generator = _operation.Generator(command.Id("generator_id"));
        Require(generator.Units > 0, "This generator has not been bought.");
        return (generator, Time(command));
    }

    private double Time(Form command) => _turn.RequirePlausible(command.Amount("time"));

    private static void Require(bool condition, string otherwise)
    {
        if (!condition)
            throw Refusal.OutOfStep(otherwise);
    }
}
