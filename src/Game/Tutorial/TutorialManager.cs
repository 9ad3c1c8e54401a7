using System.Reflection;
using Game.Idle;
using Tickwork;

namespace Game.Tutorial;

/// <summary>The game's tutorial service. It adds the events of the idle simulation to those of the interface.</summary>
public sealed class TutorialManager : Online.GameServer.Tutorial.TutorialManager
{
    private readonly Subscriptions _simulation = new();

    public TutorialManager(Assembly assembly) : base(assembly, typeof(TutorialTooltipPanel))
    {
        // A tutorial may have paused the game before a restart, and the start-up cannot run without time.
        Time.Scale = 1;
    }

    /// <summary>Null where a screen is shown without the game around it.</summary>
    public static TutorialManager? IfRegistered =>
        ServiceManager.Find<Online.GameServer.Tutorial.TutorialManager>() as TutorialManager;

    public void RegisterTickworkListeners()
    {
        Cleanup();
        _simulation.Listen<BuyGeneratorAction>(OnBuyGenerator);
        _simulation.Listen<AutomateGeneratorAction>(OnAutomateGenerator);
        _simulation.Listen<AscensionAvailableEvent>(OnAscendAvailable);
    }

    public void Cleanup() => _simulation.Clear();

    public void FireStageBeganEvent(IStage stage) => FireFor(stage, "stage_began");

    public override void Dispose()
    {
        Cleanup();
        base.Dispose();
    }

    private static void OnBuyGenerator(BuyGeneratorAction purchase) =>
        TutorialEvents.Fire("generator_purchased", ("symbol", purchase.generator.generatorData.id));

    private static void OnAutomateGenerator(AutomateGeneratorAction automation) =>
        TutorialEvents.Fire("generator_automated", ("symbol", automation.generator.generatorData.id));

    private void OnAscendAvailable(AscensionAvailableEvent available) => FireFor(available.stage, "ready_to_ascend");

    private void FireFor(IStage stage, string name) =>
        StateMachineManager.FireEvent(new() { ["event"] = name, ["stage"] = stage.stageData.id });
}
