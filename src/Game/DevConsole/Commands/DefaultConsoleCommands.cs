namespace Game.DevConsole;

/// <summary>The two commands that need nothing of the game.</summary>
[VexorConsoleCommandProvider]
public sealed class DefaultConsoleCommands
{
    [VexorConsoleCommand("ECHO", "Repeat message to console.", "ECHO <message>")]
    public string Echo(string[] args) => string.Join(' ', args);

    [VexorConsoleCommand("Where",
        "Find where a specific console command was registered from, if it was registered with a VexorConsoleCommand attribute",
        "WHERE <command>")]
    public string Where(string[] args) =>
        args is [var command, ..] ? VexorConsole.Current.Origin(command) : VexorConsole.Current.Help("Where");
}
