namespace Game.DevConsole;

/// <summary>One command of the console, under all its names.</summary>
public sealed record ConsoleCommand(string[] Names, string Description, string Usage, ConsoleCommandCallback Handler);

/// <summary>The commands that can be typed, by name in any case.</summary>
public sealed class CommandTable
{
    private readonly OrderedDictionary<string, ConsoleCommand> _byName = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Each command once, in the order of registration.</summary>
    public IEnumerable<ConsoleCommand> Commands => _byName.Values.Distinct();

    public void Clear() => _byName.Clear();

    /// <exception cref="ArgumentException">One of its names is taken.</exception>
    public void Register(ConsoleCommand command)
    {
        if (Array.Find(command.Names, _byName.ContainsKey) is { } taken)
            throw new ArgumentException($"There is a command {taken} already.", nameof(command));

        foreach (var name in command.Names)
            _byName.Add(name, command);
    }

    public string Execute(string name, string[] args) => _byName.TryGetValue(name, out var command)
        ? command.Handler(args)
        : $"Command {name.ToUpperInvariant()} not found.";

    public string HelpOn(string name)
    {
        name = name.ToUpperInvariant();
        return _byName.TryGetValue(name, out var command)
            ? $"Help information about {name}\n\tDescription: {command.Description}\n\tUsage: {command.Usage}"
            : $"Cannot find help information about {name}. Are you sure it is a valid command?";
    }
}
