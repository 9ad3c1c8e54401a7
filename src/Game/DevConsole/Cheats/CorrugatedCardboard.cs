using System.Collections;
using Game.Idle;
using Game.IdleScreen;
using Tickwork;

namespace Game.DevConsole;

/// <summary>A stress test that plays the idle screen in every frame, while that is on top, until the game restarts.</summary>
public static class CorrugatedCardboard
{
    public const string Context = "STRESS_RUNNER";

    public static void Start()
    {
        var routines = ServiceManager.Resolve<CoroutineService>();
        routines.StopAll(Context);
        routines.StartNew(Context, Run());
    }

    public static IEnumerator Run()
    {
        var simulation = TickworkService.Current;
        while (true)
        {
            yield return null;
            if (simulation.CurrentStage is { } stage && IdlePanel.IsTopmostAndInteractable)
                Tick(stage);
        }
    }

    /// <summary>Collects wherever it can, then buys, then adds a unit.</summary>
    public static void Tick(IStage stage)
    {
        foreach (var generator in stage.generators.Where(generator => generator.CanCollect()))
            generator.Collect(1);
        foreach (var generator in stage.generators.Where(generator => generator.CanBuy()))
            generator.Buy();
        foreach (var generator in stage.generators.Where(generator => generator.CanIncrementGeneratorUnit(1)))
            generator.IncrementGeneratorUnit(1);
    }
}
