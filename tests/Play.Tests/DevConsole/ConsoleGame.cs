using Engine.Hosting;
using Game.DevConsole;

namespace Play.Tests.DevConsole;

/// <summary>An administrator, who types into the console.</summary>
public abstract class ConsoleGame : Live.EventGame
{
    protected static ConsoleUI Console => VexorCommands.Current.UI;

    protected static string Output => string.Join('\n', Console.Lines);

    /// <summary>Types a line, opening the console if need be, and returns all that is printed within some time.</summary>
    protected string Type(string line, double seconds = 0.2)
    {
        if (!Console.IsOpen)
        {
            Host.Tap(Key.F1);
            Host.RunFrames(2);
        }

        Host.Type(line);
        Host.Tap(Key.Enter);
        Host.Run(seconds);
        return string.Join('\n', Console.Lines.Reverse().TakeWhile(printed => !printed.StartsWith("> ")).Reverse());
    }

    protected void TypeAndRestart(string line) => AwaitRestart(() => Type(line, seconds: 0));

    /// <summary>Sends what waits, so that a disagreement with the server would be logged.</summary>
    protected void Sync()
    {
        Host.Run(seconds: 0.5);
        Simulation.ControllerQueue.SendSoon();
        Host.RunUntil(() => Simulation.ControllerQueue.IsIdle);
    }
}
