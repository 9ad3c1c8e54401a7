namespace Tickwork.Tests;

/// <summary>Puts invented content into a <see cref="World"/>.</summary>
public static class Authoring
{
    public static GeneratorStageData Add(this World world, Machine machine)
    {
        const string gold = World.Gold;
        var id = machine.Id;
        foreach (var units in machine.Milestones)
            world.Data.AddData(new GeneratorUnitTargetData($"units{units}", units, $"reward{units}"));
        world.Data.AddData(new GeneratorUnitTargetSequenceData(id, [.. machine.Milestones.Select(units => $"units{units}")]));
        world.Data.AddData(new GeneratorData(id, [], [], isContentSpecific: true, new()));
        world.Data.AddData(new GeneratorBalanceData(
            id, gold, machine.Needs, gold, [], gold, gold, machine.Price, machine.AutomationPrice, machine.Payout,
            machine.UnitCost, machine.Ramping, machine.Cycle, machine.Bonuses));
        return new(id, id, id);
    }

    /// <summary>A stage that starts with 10 gold and needs all its goals unless told otherwise.</summary>
    public static string AddStage(
        this World world, string id, Machine[] machines, IGoalData[][] slots, int? required = null, string? rewardId = null)
    {
        var goals = slots.SelectMany(slot => slot).ToArray();
        world.Data.AddDataCollection([.. goals.Select(goal => goal.id)], goals);
        GoalDataSequence[] sequences = [.. slots.Select(slot => new GoalDataSequence([.. slot.Select(goal => goal.id)]))];
        world.Data.AddData(
            new StageData(id, 10, World.Gold, [.. machines.Select(world.Add)], sequences, required ?? goals.Length, rewardId));
        return id;
    }

    public static void AddContent(this World world, params string[] stageIds) => world.Data.AddData(new ContentData(
        World.ContentId, [.. stageIds.Select(id => new StageSequenceData([new(0, id)]))], StagePlaythroughStyle.Sequential, []));

    /// <summary>An upgradeable currency whose levels cost so much gold each and double, then triple, every payout.</summary>
    public static void AddCard(this World world, string id, params double[] levelPrices) =>
        world.Data.AddData(new UpgradeableCurrencyData(
            id, "rare", false, [.. levelPrices.Select(price => new UpgradeLevelData([new(World.Gold, price)]))],
            [new ModifierData(true, null, "payout*", [2, 3])]));

    /// <summary>Enters a content of one stage with one generator.</summary>
    public static IGenerator Start(this World world, Machine machine, params IGoalData[][] slots)
    {
        world.AddContent(world.AddStage("stage", [machine], slots));
        world.Enter();
        return world.Stage.generators[0];
    }

    /// <summary>Brings a generator to so many units as a gift, and leaves the player without money.</summary>
    public static IGenerator Equip(this World world, IGenerator generator, int units = 1, bool automated = false)
    {
        world.Money = 1e12;
        generator.Buy();
        if (units > generator.generatorSavedData.generatorUnit)
            generator.IncrementGeneratorUnit(units - generator.generatorSavedData.generatorUnit);
        if (automated)
            generator.Automate();
        world.Money = 0;
        return generator;
    }
}
