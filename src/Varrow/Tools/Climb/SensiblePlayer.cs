using Game.Collection;
using Game.Currency;
using Game.Framework;
using Game.Idle;
using Game.Online.GameServer;
using Game.Social;
using Tickwork;

namespace Varrow.Tools.Climb;

/// <summary>
/// Looks, acts and waits at the pace of a person, and buys what <see cref="Prospects"/> advises. The first session is long;
/// after it come twenty minutes of each hour, and a night's sleep. It holds on to nothing of the game between two turns.
/// </summary>
/// <param name="game">What is played.</param>
/// <param name="catchesGifts">False leaves the floating gifts to the caller.</param>
/// <param name="claimsEvery">Takes the rewards of goals and milestones only in every so many sessions.</param>
internal sealed class SensiblePlayer(ScreenlessGame game, bool catchesGifts = true, int claimsEvery = 1)
{
    // The seconds that one action takes. Fight is all from the gloaming hour until the next building stands.
    private const double Tap = 0.3, Buy = 0.7, Automate = 1.5, Claim = 2, Meet = 3, Look = 3, Level = 5, Fight = 50;
    private const double BetweenTaps = 3;

    /// <summary>The seconds of absence from which on a goal is left to the next break.</summary>
    private const double LongAbsence = 600;

    private const double Hour = 3600, FirstSession = 3 * Hour, Session = Hour / 3, Day = 15 * Hour, Night = 8 * Hour;

    /// <summary>The first stages in which the game shows its guild and market, and the upgrades of generators.</summary>
    private const int FirstStageOfTraining = 1, FirstStageOfUpgrades = 2;

    /// <summary>Which tier of its rewards every fight reaches, counted from 1.</summary>
    private const int FightTier = 4;

    private readonly Shopper _shopper = new(game, catchesGifts);
    private double _nextTaps;
    private double _leaveAt = game.Now + FirstSession;
    private double _bedtime = game.Now + Day;
    private int _sessions = 1;

    private static Game.Account.Character Me => ScreenlessGame.Character;

    private bool IsClaiming => _sessions % claimsEvery == 0;

    public void TakeTurn()
    {
        if (game.Stage.CanAscend())
        {
            Ascend();
            return;
        }

        if (game.Now >= _leaveAt)
            Rest();
        if (IsClaiming)
            ClaimRewards();
        if (game.Stage.CanAscend())
            return;
        if (game.Operation is { Archetype.IsEvent: false, currentStageIndex: >= FirstStageOfTraining })
            _shopper.TakeTurn();
        if (game.Operation.currentStageIndex >= FirstStageOfTraining || game.Operation.Archetype!.IsEvent)
            Train();
        if (game.Now >= _nextTaps)
            EmptyMachines();
        if (!IsClaiming || !game.Stage.activeGoals.Any(goal => goal is { canClaim: true }))
            Decide(new Prospects(game.Simulation));
    }

    private static bool IsSmallChange(Cost cost) => cost.Currency?.quantity >= 6 * cost.amount;

    private static bool CanPay(Cost? cost) => cost?.Currency?.quantity >= cost?.amount;

    private static bool CanPay(CostumeArchetype.LevelCost? price) => price is not null && CanPay(price.currency)
        && price.materials.All(need => Me.materials.Find(held => held.id == need.resource_id)?.quantity >= need.quantity);

    private void Rest()
    {
        var isBedtime = game.Now >= _bedtime - 1;
        var absence = isBedtime ? Night : Hour - Session;
        if (isBedtime)
            _bedtime = game.Now + Night + Day;
        _leaveAt = Math.Min(game.Now + absence + Look + Session, _bedtime);
        _sessions++;
        StayAway(absence);
    }

    private void StayAway(double seconds)
    {
        game.StayAway(seconds);
        game.Watch(Look);
    }

    private void ClaimRewards()
    {
        if (game.Operation.PendingUnitTargetRewards > 0)
            game.Ask(done => UnitTargetController.ClaimRewards(game.Operation, 0, _ => done(), Restart, onCancel: done));

        foreach (var goal in game.Stage.activeGoals.OfType<IGoal>().Where(goal => goal.canClaim).ToList())
        {
            // A reply that was lost and is repeated may tell an older count for a moment.
            if (!goal.canClaim)
                continue;

            var members = Me.collection.Count;
            game.Stage.ClaimGoal(goal);
            game.Await(() => !game.Stage.activeGoals.Contains(goal));
            game.Watch(Claim + (Me.collection.Count > members ? Meet : 0));
        }

        static void Restart(Response response) => IdleControllerQueue.HandleErrorAndRestart(response, unlockUI: false);
    }

    private void Ascend()
    {
        var (stage, tiers) = (game.Stage, game.Operation.ascensionRewards);
        game.Simulation.ClientContent.Ascend(tiers[Math.Min(FightTier, tiers.Length) - 1].score);
        game.Await(() => game.Stage != stage);
        game.Watch(Fight + Look);
    }

    /// <summary>Improves what helps in this building, and the rest only with money to spare.</summary>
    private void Train()
    {
        var helpers = game.Operation.Generators.SelectMany(generator => generator.Archetype!.associatedAgents);
        var members = Me.collection.FindAll(agent => agent.ContentArchetypeId == game.Operation.ArchetypeId);
        foreach (var agent in members.OrderBy(agent => !helpers.Contains(agent.id)).ThenBy(agent => agent.Level).ToList())
        {
            if (!agent.CanBeRaised() || !helpers.Contains(agent.id) && !IsSmallChange(agent.NextLevelCost!.cost!))
                continue;
            game.Ask(done => AgentController.PurchaseLevelUp(agent, done, ErrorLogger.HandleError));
            game.Watch(Level);
        }

        foreach (var agent in members)
        {
            foreach (var (pattern, costume) in agent.Costumes.ToList())
            {
                var price = costume is null ? pattern.unlock_cost : costume.next_level_cost;
                if (CanPay(price) && (helpers.Contains(agent.id) || IsSmallChange(price!.currency!)))
                    Pay(AgentController.PurchaseCostumeLevelUp(pattern.id));
            }
        }

        if (game.Operation.currentStageIndex < FirstStageOfUpgrades)
            return;

        // The last generator of a building makes the most.
        foreach (var generator in Enumerable.Reverse(game.Stage.generators).Where(each => each.generatorSavedData.isPurchased))
        {
            var upgrade = Me.generatorUpgrades.Find(each => each.Archetype == generator.generatorData);
            if (upgrade?.CanBeRaised() == true)
                Pay(NetMsg.Post("idle/purchase_generator_level").Param("id", upgrade.id));
        }

        void Pay(NetMsg.Builder request)
        {
            game.Ask(request);
            game.Watch(Level);
        }
    }

    private void EmptyMachines()
    {
        _nextTaps = game.Now + BetweenTaps;
        foreach (var generator in game.Stage.generators.Where(generator => generator.CanCollect()))
        {
            generator.Collect(1);
            game.Watch(Tap);
        }
    }

    private void Decide(Prospects prospects)
    {
        var runsByItself = prospects.Machines.Count(machine => machine.IsAutomated) * 2 > prospects.Machines.Length;
        if (runsByItself && prospects.Goals.OfType<ForcedIdleGoal>().FirstOrDefault() is { } absence
            && Prospects.Missing(absence) < LongAbsence)
        {
            StayAway(Math.Max(ForcedIdleGoal.LeastAbsence, Prospects.Missing(absence)));
            return;
        }

        var purchase = prospects.Best(presence: game.Now < FirstSession ? 1 : 0.4);
        game.Watch(purchase.PriceOfFirstStep <= prospects.Money ? Make(purchase) : SecondsToWait(prospects, purchase));
    }

    /// <returns>The seconds that it takes.</returns>
    private double Make(Purchase purchase)
    {
        var (machine, generator) = (purchase.Machine, purchase.Machine.Generator);
        if (machine.Units == 0)
        {
            generator.Buy();
            return Buy;
        }

        if (purchase.Units is not { } units)
        {
            generator.Automate();
            return Automate;
        }

        var most = game.Simulation.Economy.GetMaxGeneratorUnit(generator, applyModifiers: true);
        generator.IncrementGeneratorUnit(Math.Min(units - machine.Units, Math.Max(1, most)));
        return Buy;
    }

    /// <summary>How long to wait until the price is there, or something else may happen.</summary>
    private double SecondsToWait(Prospects prospects, Purchase purchase)
    {
        var price = prospects.LowestPrice is var lowest && lowest > prospects.Money ? lowest : purchase.PriceOfFirstStep;
        var toEarn = prospects.Goals.Where(Prospects.IsAboutGathering).Select(Prospects.Missing).Append(price - prospects.Money);
        var untilEarned = toEarn.Min() / Util.AutomatedPayoutPerSecond(game.Simulation.ClientContent);
        var untilTaps = prospects.Machines.Where(machine => machine.IsManual).Select(machine => machine.Generator)
            .Select(each => each.speed - (Engine.Time.UtcNow - each.generatorSavedData.startProducingTime).TotalSeconds)
            .Select(seconds => Math.Max(seconds, _nextTaps - game.Now));
        return Math.Clamp(untilTaps.Append(untilEarned).Append(_leaveAt - game.Now).Min(), 0.5, 600);
    }
}
