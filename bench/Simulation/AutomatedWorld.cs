using Tickwork;
using Tickwork.Tests;

namespace Bench.Simulation;

/// <summary>A stage whose generators all run by themselves, with cycles from a tenth of a second to ten seconds.</summary>
internal static class AutomatedWorld
{
    public static World Of(Bus bus, int generators)
    {
        var world = new World(bus);
        var machines = Enumerable.Range(0, generators).Select(index => new Machine($"machine{index}")
        {
            Cycle = 0.1 + 10.0 * index / generators,
            Bonuses = [new ModifierData(false, $"machine{index}", "payout*", [2, 4, 8])],
        });
        world.AddContent(world.AddStage("stage", [.. machines], []));
        world.Enter();
        foreach (var generator in world.Stage.generators)
            world.Equip(generator, units: 10, automated: true);
        return world;
    }
}
