using Engine.Hosting;
using Engine.Interaction;
using Game.Online.Platform;
using Game.Online.Platform.Entitlements;

namespace Game.DevConsole;

/// <summary>
/// The console's front end. For an account that the backend calls an administrator, it fills the command table and opens the
/// console at F1 or a three-finger drag. For anybody else it does nothing.
/// </summary>
public class VexorCommands : SceneLoadedServiceResolver<VexorCommands>
{
    private const string AdminEntitlement = "game_admin_permission";

    /// <summary>Outlives a restart, which is often what the exception has led to.</summary>
    private static LogEntry? _lastError;

    private readonly ThreeFingerDrag _gesture = new();
    private VexorConsole? _registry;
    private bool _canOpen;

    /// <inheritdoc cref="VexorConsole.AsyncCommandInProcess"/>
    public static bool AsyncCommandInProcess
    {
        get => VexorConsole.AsyncCommandInProcess;
        set => VexorConsole.AsyncCommandInProcess = value;
    }

    public static VexorCommands Current => ServiceManager.Resolve<VexorCommands>();

    public CommandTable Table { get; } = new();

    /// <summary>The console on the screen. It is made when it is first needed.</summary>
    public ConsoleUI UI => field ??= ConsoleUI.FindOrCreate();

    /// <summary>The help on the command that the first word names, or without words the list of all commands.</summary>
    public static string Help(params string[] args) => args is [var name, ..]
        ? Current.Table.HelpOn(name)
        : "Listing commands:\n" + string.Concat(Current.Table.Commands.Select(each => $"{each.Usage} - {each.Description}\n"));

    public void Initialize()
    {
        var platform = ServiceManager.Resolve<PlatformService>();
        platform.OnReady.Then(_ => platform.EntitlementSubscriber.SubscribeClaimed(AdminEntitlement, OnGameAdmin));
    }

    public void OnGameAdmin(List<Entitlement> entitlements)
    {
        if (entitlements.Count == 0)
        {
            Revoke();
            return;
        }

        _canOpen = true;
        RegisterAllCommands();
    }

    /// <summary>Runs a line as if it had been typed, and prints its answer.</summary>
    public void Submit(string line)
    {
        if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var name, .. var args])
            Print(Table.Execute(name, args));
    }

    /// <summary>Prints on the console and writes to the log. An empty text prints nothing.</summary>
    public void Print(string text)
    {
        if (text is "")
            return;

        UI.Print(text);
        Log.Info(_registry?.WithoutSecrets(text) ?? text);
    }

    public virtual string ForceRestart(string[] args) => "";

    internal static void ForgetLastError() => _lastError = null;

    protected virtual void RegisterAllCommands()
    {
        Table.Clear();
        if (_registry != VexorConsole.Current)
        {
            _registry = VexorConsole.Current;
            _registry.OnLog += Print;
            _registry.OnExecute += Table.Execute;
            _registry.OnCommandRegistered += (command, callback) => Table.Register(
                new ConsoleCommand(command.Names, command.Description, command.Usage, callback));
        }

        _registry.LoadCommands();
        UI.Connect(Submit, version: $"Build {BuildVersion.Revision}");
    }

    protected override void OnEnabled()
    {
        Log.Written += NoteException;
        WhileEnabled.Add(() => Log.Written -= NoteException);
    }

    protected override void OnFrame()
    {
        if (_canOpen && (_gesture.Update(Input.Fingers) || Input.WasPressed(Key.F1)))
            UI.Toggle();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Revoke();
    }

    private static void NoteException(LogEntry entry)
    {
        if (entry.Level == LogLevel.Exception)
            _lastError = entry;
    }

    private void Revoke()
    {
        if (_canOpen && UI.IsAlive())
            UI.Close();
        _canOpen = false;
        Table.Clear();
    }

    /// <summary>The commands about the console itself.</summary>
    [VexorConsoleCommandProvider]
    public sealed class ActualCommands
    {
        [VexorConsoleCommand("HELP", "Displays help information for the given command.", "HELP [command]")]
        public string Help(string[] args) => VexorCommands.Help(args);

        [VexorConsoleCommand(["LAST-ERROR", "LE"], "Prints the last exception to the console", "LAST-ERROR")]
        public string PrintLastError(string[] args)
        {
            if (_lastError is not { } error)
                return "no exceptions (yet)";

            Current.Print(error.Message);
            return error.Exception?.StackTrace ?? "";
        }

        [VexorConsoleCommand(["CONSOLE-FONT", "CF"], "Set the console font", "CF value")]
        public string ConsoleFont(string[] args)
        {
            if (args is not [var word, ..])
                return "must specify font size";

            var size = word.AsInt ?? 36;
            if (size is < 8 or > 200)
                return Help(["CF"]);

            Current.UI.FontSize = size;
            return $"Set font size to {size}...";
        }
    }
}
