/*
 * Commands that act on the user interface through the panel manager. PANEL lists, opens and closes
 * panels by their full type names, and TOGGLE_GUI switches the canvases of the active ones. LOCKUI
 * and FADEUI share one path: RunFor reads the seconds, checks them and starts the routine it was
 * given, so the command returns at once while the effect runs on.
 */
using System.Collections;
using Game.Ui;

namespace Game.DevConsole;

/// <summary>Commands that open, close, hide and lock the panels.</summary>
[VexorConsoleCommandProvider]
public sealed class UIConsoleCommands
{
    private const float FadeSeconds = 0.5f;
    private const int LongestSeconds = 3600;

    /// <summary>
    /// The state that the next TOGGLE_GUI flips. It lives in this instance and is not read back
    /// from the canvases.
    /// </summary>
    private bool _uiEnabled = true;

    private static VexorConsole Console => VexorConsole.Current;

    /// <summary>
    /// Evaluated afresh at each use. Ordinal order by full name keeps the list the same under every
    /// culture.
    /// </summary>
    private static IEnumerable<Type> PanelTypes =>
        UIPanelMapping.GetEntryList().Select(entry => entry.systemType).OrderBy(type => type.FullName, StringComparer.Ordinal);

    [VexorConsoleCommand("PANEL", "Panel commands.", "PANEL [info | open <name> | close <name>]")]
    public string PanelCommand(string[] args)
    {
        switch (args)
        {
            // "open" or "close" without a name stops here, so the later case can rely on a second
            // word.
            case [] or ["open" or "close"]:
                return Console.Help("PANEL");
            case ["info", ..]:
                Console.Log(string.Join('\n', PanelTypes.Select(Describe)));
                return "Done";
            case ["open" or "close", var name, ..]:
                // The name must equal the full type name, with its namespace and case. Otherwise
                // the code goes on below and prints the list of valid names by running the info
                // case itself.
                if (PanelTypes.FirstOrDefault(type => type.FullName == name) is { } panelType)
                    return OpenOrClose(panelType, isOpening: args[0] == "open");

                Console.LogFormat("Invalid panel name {0}. Enter panel exactly as shown in `info` results:", name);
                PanelCommand(["info"]);
                return "";
            default:
                return "Done";
        }
    }

    /// <summary>Switches canvases, not objects: a panel that is deactivated would lose its routines for good.</summary>
    [VexorConsoleCommand("TOGGLE_GUI", "Disable/enable the GUI for performance testing reasons", "DISABLE_GUI")]
    public string ToggleGUI(string[] args)
    {
        _uiEnabled = !_uiEnabled;
        foreach (var panel in UIMgr.Current.ActivePanels)
            panel.canvas?.Enabled = _uiEnabled;
        return "";
    }

    [VexorConsoleCommand("LOCKUI", "Lock the UI for some amount of time", "LOCKUI [<seconds>]")]
    public string LockUI(string[] args) => RunFor(args, "LOCKUI", "Locking", Lock);

    [VexorConsoleCommand("FADEUI", "Fade the UI for some amount of time", "FADEUI [<seconds>]")]
    public string FadeUI(string[] args) => RunFor(args, "FADEUI", "Fading", Fade);

    private static string OpenOrClose(Type panelType, bool isOpening)
    {
        // Opening needs only the type. Closing looks for an existing panel, and if there is none
        // the reply is its "(not loaded)" line instead of "Done".
        if (isOpening)
            UIMgr.Current.GotoPanel(panelType);
        else if (UIMgr.Current.FindPanelIfExists(panelType) is { } panel)
            panel.Close();
        else
            return Describe(panelType);
        return "Done";
    }

    private static string Describe(Type type) => UIMgr.Current.FindPanelIfExists(type) is { } panel
        ? $"{type.FullName}: isOpen={panel.IsOpen}"
        : $"{type.FullName}: (not loaded)";

    private static string RunFor(string[] args, string command, string doing, Func<int, IEnumerator> routine)
    {
        // No word means 1 second, and a word that is not a number means 0. "LOCKUI 5" gives 5, and
        // 3600 is still accepted, while -1 and 3601 get the help text.
        var seconds = args is [var word, ..] ? word.AsInt ?? 0 : 1;
        if (seconds is < 0 or > LongestSeconds)
            return Console.Help(command);

        ServiceManager.Resolve<CoroutineService>().StartRoutine(routine(seconds));
        return $"{doing} UI for {seconds} seconds";
    }

    private static IEnumerator Fade(int seconds)
    {
        var fader = ServiceManager.Resolve<SceneFader>();
        // Each step is yielded, so the next waits for it: half a second to black, the given
        // seconds in black, half a second back. "FADEUI 3" thus takes about 4 seconds.
        yield return fader.FadeOut(FadeSeconds, Color.Black);
        yield return Yielders.Seconds(seconds);
        yield return fader.FadeIn(FadeSeconds, Color.Black);
    }

    private IEnumerator Lock(int seconds)
    {
        // The scope is held across the wait and released when the routine resumes and ends.
        // Without the yield it would be released at once.
        using var _ = UIMgr.Current.MakeLockScope(this);
        yield return Yielders.Seconds(seconds);
    }
}
