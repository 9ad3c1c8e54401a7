/*
 * General debugging commands, which mostly pass the request on to a service, an overlay or the
 * script runner. Some return their reply as a string, while others show the result elsewhere and
 * return an empty one.
 */
using System.Text;
using Game.Framework.Utility;

namespace Game.DevConsole;

/// <summary>Commands for general debugging, and the one that runs a script of others.</summary>
[VexorConsoleCommandProvider]
public sealed class UtilityConsoleCommands
{
    /// <summary>
    /// One runner serves every SCRIPT call on this instance.
    /// </summary>
    private readonly ScriptRunner _scripts = new();

    private static VexorConsole Console => VexorConsole.Current;

    [VexorConsoleCommand(["ERROR", "ERR"], "Show test error dialog.", "ERROR")]
    public string Error(string[] args)
    {
        // The words are joined again with single spaces, so "ERR disk full" shows "disk full".
        var explanation = args is []
            ? "This a test error, hopefully you see this text in a nice dialog."
            : string.Join(' ', args);
        ErrorLogger.Tell("Test Error", explanation);
        return "Test error displayed.";
    }

    [VexorConsoleCommand("GOALSTATUS", "Print goal manager status", "GOALSTATUS")]
    public string PrintGoalStatus(string[] args)
    {
        ServiceManager.Resolve<GoalManager>().PrintAuditState();
        return "";
    }

    [VexorConsoleCommand(["SERVICES", "SVS"], "Debug registered service resolvers.", "SERVICES [list]")]
    public string ServicesCommand(string[] args)
    {
        if (args is not [var word, ..])
            return Console.Help("SERVICES");
        // Only "list" is known, in any case: "LIST" works too.
        if (!word.Equals("list", StringComparison.OrdinalIgnoreCase))
            return "Unknown Command: " + word;

        // The resolvers are collected in one builder and logged as a single text.
        var list = new StringBuilder();
        ServiceManager.LogResolvers(list);
        Console.Log(list.ToString());
        return "";
    }

    [VexorConsoleCommand("FPS", "Show FPS on screen", "FPS")]
    public string Fps(string[] args)
    {
        // The first call creates the display, and the next one finds and removes it.
        Overlay.Toggle<FPSDisplay>("console/fps");
        return "";
    }

    /// <summary>
    /// The arguments go to the runner untouched, options included, and its answer is the reply.
    /// </summary>
    [VexorConsoleCommand("SCRIPT", "Executes a script of VexorCommands",
        "SCRIPT [options] <filename> [arg_for_replacements, ...]")]
    public string RunScript(string[] args) => _scripts.Start(args);
}
