using System.Globalization;
using System.Reflection;

namespace Game.DevConsole;

/// <summary>A console command: it takes the typed words and returns what to print.</summary>
public delegate string ConsoleCommandCallback(string[] args);

public delegate void OnConsoleLog(string message);

public delegate string OnConsoleExecute(string command, string[] args);

public delegate void OnCommandRegistered(VexorConsoleCommandAttribute command, ConsoleCommandCallback callback);

/// <summary>
/// The registry of the commands that are declared with <see cref="VexorConsoleCommandAttribute"/>, and the way for any code to
/// print on the console or run a command. While no front end listens, it does nothing.
/// </summary>
public sealed class VexorConsole
{
    /// <summary>The providers, in the order in which HELP lists their commands. A new one needs a line here.</summary>
    private static readonly Type[] Providers =
    [
        typeof(DefaultConsoleCommands), typeof(ConfigConsoleCommands), typeof(LanguageConsoleCommands),
        typeof(PlatformConsoleCommands), typeof(UIConsoleCommands), typeof(OptionalConsoleCommands),
        typeof(GraphicsConsoleCommands), typeof(UtilityConsoleCommands), typeof(SerializationConsoleCommands),
        typeof(VexorCommands.ActualCommands),
    ];

    private readonly Dictionary<string, string> _commandOrigin = [];
    private readonly HashSet<string> _secrets = [];

    public VexorConsole() => commandInstance = this;

    public event OnConsoleLog? OnLog;

    public event OnConsoleExecute? OnExecute;

    public event OnCommandRegistered? OnCommandRegistered;

    /// <summary>The registry that was made last.</summary>
    public static VexorConsole? commandInstance { get; private set; }

    public static VexorConsole Current => ServiceManager.Resolve<VexorConsole>();

    /// <summary>Whether a command waits for its answer. A script does not go on meanwhile.</summary>
    public static bool AsyncCommandInProcess
    {
        get => commandInstance?.asyncCommandInProcess ?? false;
        set => commandInstance?.asyncCommandInProcess = value;
    }

    public bool asyncCommandInProcess { get; private set; }

    /// <summary>What a script reads as "&lt;return&gt;".</summary>
    public string scriptCommandReturn { get; set; } = "";

    /// <summary>Makes a new instance of every provider, and announces its commands.</summary>
    public void LoadCommands() => LoadCommands(Providers);

    public void Log(string message) => OnLog?.Invoke(message);

    public void LogFormat(string line, params object?[] args) => Log(string.Format(CultureInfo.InvariantCulture, line, args));

    /// <summary>Runs a command and returns its answer; null while there is no front end.</summary>
    public string? Execute(string command, params string[] args) => OnExecute?.Invoke(command, args);

    public string Help(params string[] args) => Execute("help", args) ?? "";

    /// <summary>Tells which class and method declare a command.</summary>
    public string Origin(string command) => _commandOrigin.GetValueOrDefault(command.ToUpperInvariant())
        ?? $"{command} not found in VexorCommandAttribute registrations";

    /// <summary>Returns a token that is about to be printed, and notes that it must not reach the log.</summary>
    public string Secret(string? token)
    {
        if (token is { Length: > 0 })
            _secrets.Add(token);
        return token ?? "";
    }

    public string WithoutSecrets(string text) => _secrets.Aggregate(text, (rest, secret) => rest.Replace(secret, "***"));

    internal void LoadCommands(IEnumerable<Type> providers)
    {
        const BindingFlags declared = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

        _commandOrigin.Clear();
        foreach (var type in providers.Where(type => type.IsDefined(typeof(VexorConsoleCommandProviderAttribute))))
        {
            if (type.GetConstructor([])?.Invoke([]) is not { } provider)
            {
                Engine.Log.Error($"Console Command Provider must have an empty constructor. type=[{type.Name}]");
                continue;
            }

            var methods = type.GetMethods(declared | BindingFlags.Instance | BindingFlags.Static);
            foreach (var method in methods.OrderBy(method => method.IsStatic).ThenBy(method => method.MetadataToken))
                Announce(method, method.IsStatic ? null : provider);
        }
    }

    private void Announce(MethodInfo method, object? provider)
    {
        if (method.GetCustomAttribute<VexorConsoleCommandAttribute>() is not { } command)
            return;

        var type = method.DeclaringType!.Name;
        if (Delegate.CreateDelegate(typeof(ConsoleCommandCallback), provider, method, throwOnBindFailure: false)
            is not ConsoleCommandCallback callback)
        {
            Engine.Log.Error(
                $"Console Command must accept a string[], and return a string. type=[{type}] method=[{method.Name}]");
            return;
        }

        try
        {
            foreach (var name in command.Names)
                _commandOrigin.Add(name, $"Type=[{type}] method=[#{method.Name}]");
            OnCommandRegistered?.Invoke(command, callback);
        }
        catch (ArgumentException)
        {
            Engine.Log.Error("Command failed to register due to argument exception. Perhaps the command has already been "
                + $"registered. command=[{string.Join(',', command.Names)}]");
        }
    }
}
