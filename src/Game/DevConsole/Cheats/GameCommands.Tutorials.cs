/*
 * Controls tutorials through the state machines of the current tutorial manager, and switches
 * their debug displays. Skipping happens on the device, by an event or by forced completion,
 * whereas starting is a request to the server that takes effect after a restart. TutorialSkip and
 * TutorialStart both depend on which machine is active.
 */
using Game.Online.GameServer.Tutorial;
using Game.Tutorial;

namespace Game.DevConsole;

// Cheats that skip, start and reveal tutorials.
public sealed partial class GameCommands
{
    private static IStateMachineManager Tutorials => Online.GameServer.Tutorial.TutorialManager.Current.StateMachineManager;

    private static string Autohighlight(string[] args)
    {
        // The runner itself is the state of this toggle: if one is found the feature is on, and no
        // flag is kept.
        if (ServiceManager.Find<AutoHighlightRunner>() is { } runner)
        {
            runner.Owner.DestroyNow();
            return "autohighlight off";
        }

        AutoHighlighting.Start();
        return "autohighlight on";
    }

    private static string TutorialDebug(string[] args) =>
        TutorialDebugDisplay.ToggleTutorialQueueInfo() ? "Tutorial Debug Display is ON." : "Tutorial Debug Display is OFF.";

    /// <summary>
    /// A panel that is not loaded yields null, which has an answer of its own.
    /// </summary>
    private static string TutorialMask(string[] args) => TutorialMaskPanel.IfLoaded?.ToggleDebugVisibility() switch
    {
        true => "Tutorial Mask IS visible.",
        false => "Tutorial Mask IS NOT visible.",
        null => "Tutorial Mask is NOT LOADED.",
    };

    private static Dictionary<string, string?> SkipEvent(string symbol) =>
        new() { ["event"] = "tutorial_skipped", ["symbol"] = symbol };

    private string TutorialSkip(string[] args)
    {
        // A typed symbol wins over the active tutorial. Only when both are missing is there
        // nothing to skip.
        if ((args.FirstOrDefault() ?? Tutorials.ActiveStateMachine?.Symbol) is not { } symbol)
            return "No active tutorial. Please provide a symbol";
        if (symbol == "*")
            return SkipAllTutorials();

        Print($"Skipping tutorial {symbol}...");
        Tutorials.FireEvent(SkipEvent(symbol));
        return "";
    }

    private string SkipAllTutorials()
    {
        // Loops over a copy, since completing a machine may change the collection.
        foreach (var machine in Tutorials.StateMachines.ToArray())
        {
            // The active machine is looked up anew on each turn. If skipping one makes a later one
            // active, that one also gets the event instead of being force-completed.
            if (machine == Tutorials.ActiveStateMachine)
            {
                Print($"Skipping active tutorial {machine.Symbol}...");
                machine.FireEvent(SkipEvent(machine.Symbol));
            }
            else
            {
                Print($"Skipping tutorial {machine.Symbol}...");
                machine.ForceComplete();
            }
        }
        return "";
    }

    private string TutorialStart(string[] args)
    {
        if (args is not [var symbol, ..])
            return Help("TUTORIALSTART");
        // Nothing is sent while a tutorial is active, so it has to be skipped first.
        if (Tutorials.ActiveStateMachine is { } active)
            return $"Tutorial {active.Symbol} is active. Use TUTORIALSKIP before this command.";

        StandardGet("force_start_tutorial", _ => Print("Request succeeded. It begins after FORCE-RESTART."))
            .Param("symbol", symbol).Send();
        return "Force starting tutorial " + symbol;
    }
}
