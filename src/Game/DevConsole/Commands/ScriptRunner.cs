using System.Collections;
using Engine.Assets;

namespace Game.DevConsole;

/// <summary>
/// Runs a built-in text of console commands, one on each line, and waits for those that set
/// <see cref="VexorConsole.AsyncCommandInProcess"/>. Its variables are shared by all scripts. One script runs at a time.
/// </summary>
internal sealed class ScriptRunner
{
    private static readonly char[] Separators = [' ', ',', '.', ':', '\t'];

    private readonly Dictionary<string, string> _variables = [];
    private bool _isRunning;

    private static VexorConsole Console => VexorConsole.Current;

    /// <param name="args">Options, the script's name, and the words that replace {0}, {1} and so on.</param>
    public string Start(string[] args)
    {
        var options = args.TakeWhile(word => word.StartsWith('-')).ToList();
        if (args[options.Count..] is not [var file, .. var replacements])
            return "usage: SCRIPT [options] <scriptName> [arg_for_replacements, ...]";
        if (_isRunning)
            return "A script is running already.";

        var name = file.EndsWith(".txt", StringComparison.Ordinal) ? file[..^4] : file;
        if (!PlainName.IsValid(name) || Runtime.Assets.Find<TextAsset>("scripts/" + name) is not { } script)
            return "Unable to open script file: scripts/" + name;

        var isVerbose = options.Contains("-verbose", StringComparer.OrdinalIgnoreCase);
        ServiceManager.Resolve<CoroutineService>().StartRoutine(Run(script.Text, replacements, isVerbose));
        return "";
    }

    public IEnumerator Run(string script, string[] replacements, bool isVerbose)
    {
        _isRunning = true;
        foreach (var line in script.Split('\n', StringSplitOptions.TrimEntries))
        {
            if (isVerbose)
                Console.Log("script> " + Words.WithoutPassword(line));
            Guard.Raise(() => Interpret(line, replacements));

            // A command may have restarted the game, and the rest of the script goes with it.
            while (VexorConsole.AsyncCommandInProcess || !ServiceManager.Exists<VexorConsole>())
                yield return null;
        }

        _isRunning = false;
        if (isVerbose)
            Console.Log("Script execution complete.");
    }

    private void Interpret(string line, string[] replacements)
    {
        if (line is "" or ['#', ..] || (line is [':', ..] && TryDirective(line.TrimStart(':'))))
            return;

        var (console, pieces) = (Console, line.Split(Separators));
        console.Log(console.Execute(pieces[0], [.. pieces[1..].Select(piece => Substitute(piece, replacements))]) ?? "");
    }

    private bool TryDirective(string directive)
    {
        if (directive.Split('=', StringSplitOptions.TrimEntries) is [var name, var value, ..])
            _variables[name] = value == "<return>" ? Console.scriptCommandReturn : value;
        else if (directive == "clear_variables")
            _variables.Clear();
        else
            return false;
        return true;
    }

    private string Substitute(string piece, string[] replacements)
    {
        if (piece is not ['{', .., '}'])
            return piece;

        var name = piece.Trim('{', '}');
        if (name.AsInt is { } index)
            return replacements.ElementAtOrDefault(index) ?? "";

        Console.scriptCommandReturn = "";
        return _variables.GetValueOrDefault(name, name);
    }
}
