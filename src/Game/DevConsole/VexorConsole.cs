namespace Game.DevConsole;

/// <summary>Stand-in: the registry of console commands. It finds none yet, and only passes a request for help on.</summary>
public sealed class VexorConsole
{
    public delegate string OnConsoleExecute(string command, string[] args);

    public event OnConsoleExecute? OnExecute;

    public event Action<string>? OnLog;

    public void Log(string message) => OnLog?.Invoke(message);

    /// <summary>The front end's help on these words; null while there is no front end.</summary>
    public string? Help(string[] args) => OnExecute?.Invoke("help", args);
}
