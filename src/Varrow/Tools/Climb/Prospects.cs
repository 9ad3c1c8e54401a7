using Game.Idle;
using Tickwork;

namespace Varrow.Tools.Climb;

/// <summary>One look at the building, and what is best bought next by it.</summary>
internal sealed class Prospects(TickworkService simulation)
{
    /// <summary>How long a finished cycle waits for a hand: as things go, and as the player hopes when buying.</summary>
    private const double UsualPause = 3, HopedPause = 2;

    /// <summary>The value of not having to tap, as a share of the income.</summary>
    private const double Comfort = 0.1;

    public Machine[] Machines { get; } =
        [.. simulation.CurrentStage!.generators.Select(generator => new Machine(generator, simulation.ModifierManager))];

    public IGoal[] Goals { get; } = [.. simulation.CurrentStage!.activeGoals.OfType<IGoal>()];

    public double Money => simulation.ServerContent.amount;

    /// <summary>The lowest price of all that has a button.</summary>
    public double LowestPrice => Available.Min(machine => Math.Min(
        machine.PriceOfReaching(machine.Units + 1),
        machine is { IsManual: true, MayBeAutomated: true } ? machine.Generator.costToAutomate : double.MaxValue));

    private IEnumerable<Machine> Available => Machines.Where(machine => machine.Generator.MeetsBuyUnlockRequirements());

    public static GoalArchetype DefinitionOf(IGoal goal) => ((Goal)goal.goalSequenceSavedData).Archetype!;

    public static double Missing(IGoal goal) => goal.targetProgression - goal.goalSequenceSavedData.progression;

    public static bool IsAboutGathering(IGoal goal) =>
        DefinitionOf(goal).GoalType is GoalType.collect_idle_currency or GoalType.dynamic_collect_idle_currency;

    /// <summary>What pays for itself soonest, unless the goals can be had sooner than that.</summary>
    /// <param name="presence">The share of the time in which somebody is there to tap.</param>
    public Purchase Best(double presence)
    {
        var income = Math.Max(1e-9, Machines.Sum(machine => machine.Rate(machine.Units, UsualPause)));
        var (investment, payback) = Available.SelectMany(machine => Investments(machine, income, presence))
            .MinBy(each => each.Payback + Math.Max(0, Outlay(each.Purchase) - Money) / income);

        var routes = Goals.Select(StepsTo).Where(steps => steps.Count > 0)
            .Select(steps => (First: steps[0], Price: steps.Sum(step => step.Price))).ToList();
        var toEarn = Goals.Where(goal => DefinitionOf(goal).Target == Game.Idle.Content.CurrencyId).Select(Missing);
        var secondsToGoals = (routes.Sum(route => route.Price) + toEarn.DefaultIfEmpty().Max()) / income;
        if (Goals.Any(goal => DefinitionOf(goal).GoalType == GoalType.reach_cash_production))
            secondsToGoals = Math.Max(secondsToGoals, 60);

        return routes.Count > 0 && payback > secondsToGoals ? routes.MinBy(route => route.Price).First : investment;

        static double Outlay(Purchase purchase) => purchase.Machine.Units == 0 ? purchase.PriceOfFirstStep : purchase.Price;
    }

    private static IEnumerable<(Purchase Purchase, double Payback)> Investments(Machine machine, double income, double presence)
    {
        var share = machine.IsAutomated ? 1 : presence;
        var now = machine.Rate(machine.Units, HopedPause) * share;
        var aims = machine.Units == 0
            ? machine.MilestonesAhead.Take(1)
            : machine.MilestonesAhead.Take(2).Prepend(machine.Units + 1);
        foreach (var units in aims)
            yield return Weigh(units, machine.Rate(units, HopedPause) * share - now);
        if (machine is { IsManual: true, MayBeAutomated: true })
            yield return Weigh(units: null, machine.Rate(machine.Units, pause: 0) - now + Comfort * income);

        (Purchase, double) Weigh(int? units, double gain)
        {
            var purchase = new Purchase(machine, units);
            return (purchase, purchase.Price / gain);
        }
    }

    /// <summary>The cheapest purchases that together meet a goal, cheapest first; none where only time helps.</summary>
    private List<Purchase> StepsTo(IGoal goal)
    {
        var (definition, missing) = (DefinitionOf(goal), (int)Math.Min(Missing(goal), int.MaxValue));
        var named = Available.Where(machine => machine.Generator.generatorData.id == definition.Target);
        var steps = definition.GoalType switch
        {
            GoalType.buy_specific_generator or GoalType.get_generator_units_for_specific_generator =>
                Raise(named, definition.Amount),
            GoalType.get_generator_units_for_all_generators => Raise(Available, definition.Amount),
            GoalType.get_generator_units_for_generators => Raise(Available, definition.OtherAmount),
            GoalType.automate_specific_generator => Automate(named),
            GoalType.automate_generators => Automate(Available),
            GoalType.reach_cash_production =>
                Automate(Machines.Where(machine => machine.IsManual)).OrderBy(step => step.Price).Take(1),
            GoalType.hit_generator_unit_targets => Available
                .SelectMany(machine => machine.MilestonesAhead.Take(1), (machine, units) => new Purchase(machine, units)),
            GoalType.get_total_generator_units => Machines.Where(machine => machine.Units > 0)
                .OrderBy(machine => machine.PriceOfReaching(machine.Units + Math.Min(missing, 10))).Take(1)
                .Select(machine => new Purchase(machine, machine.Units + Math.Min(missing, 10))
                {
                    Price = machine.PriceOfReaching(machine.Units + missing),
                }),
            _ => [],
        };
        return [.. steps.OrderBy(step => step.Price).Take(missing)];

        static IEnumerable<Purchase> Raise(IEnumerable<Machine> machines, double units) =>
            machines.Where(machine => machine.Units < units).Select(machine => new Purchase(machine, (int)units));

        static IEnumerable<Purchase> Automate(IEnumerable<Machine> machines) =>
            machines.Where(machine => machine.MayBeAutomated).Select(machine => new Purchase(machine, Units: null));
    }
}
