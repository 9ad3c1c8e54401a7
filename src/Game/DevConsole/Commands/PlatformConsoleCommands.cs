using System.Collections;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Game.Analytics;
using Game.Online.Platform;
using Game.Online.Platform.Sessions;

namespace Game.DevConsole;

/// <summary>
/// Commands that exercise the platform client. One that asks the platform answers at once with a placeholder, and prints the
/// outcome when it comes. This file has those about the device and its time.
/// </summary>
[VexorConsoleCommandProvider]
public sealed partial class PlatformConsoleCommands
{
    private const string VariableTimescaleKey = "VariableTimescale";
    private const string Querying = "Querying...";

    private static VexorConsole Console => VexorConsole.Current;

    private static PlatformService Platform => ServiceManager.Resolve<PlatformService>();

    [GeneratedRegex(@"\s*\+?(\d+)([d|h|m|s])\s*")]
    private static partial Regex TimeOffset { get; }

    [VexorConsoleCommand("IDFA", "print advertising identifier", "IDFA")]
    public string PrintAdvertisingIdentifier(string[] args)
    {
        AdvertisingIdentifier.GetIdentifier().Then(id => Console.LogFormat(
            "AdId = {0}\nTrackingEnabled={1}\nError = {2}", id, id != "", id == "" ? "A desktop has no advertising id." : ""));
        return "";
    }

    [VexorConsoleCommand(["FORCE-RESTART", "FR"], "Restart the game as if it had just been launched", "FORCE-RESTART")]
    public string ForceRestart(string[] args)
    {
        GameCommands.Restart();
        return "Game Restarted.";
    }

    [VexorConsoleCommand(["LOCALNOTE", "LN"], "Send a local notification. Default delay is 10 seconds.",
        "LOCALNOTE [<delay> [<title> [<body>]]]")]
    public string LocalNotificationCommand(string[] args)
    {
        var delay = args is [var word, ..] ? word.AsInt ?? 0 : 10;
        if (delay < 0)
            return Console.Help("LOCALNOTE");

        var title = args.ElementAtOrDefault(1) ?? "Test Notification Message Title";
        var body = args.ElementAtOrDefault(2) ?? "Lorem ipsum dolor sit amet, consectetur adipiscing elit, sed do eiusmod "
            + "tempor incididunt ut labore et dolore magna aliqua.";
        Platform.Notification.CreateNotificationChannel("test", "Test", "Test notifications of regular importance.");
        Platform.Notification.ScheduleLocalNotification(
            "test", "QZCONSOLE", trackingId: 0, title, body, TimeSpan.FromSeconds(delay), restrictTime: false,
            new() { ["evt"] = "test", ["foo"] = "123" });
        Console.Log("It shows only if the window is minimised then.");
        return $"Scheduled notification for {delay} seconds in the future.";
    }

    [VexorConsoleCommand("GCCOLLECT", "Do a GC Collect and Unload Unused Assets", "GCCOLLECT")]
    public string GCCollect(string[] args)
    {
        Runtime.Renderer.Rasters.DropUnseen();
        GC.Collect();
        return "";
    }

    [VexorConsoleCommand(["TIMESCALE", "TS"], "Sets the current timescale", "TIMESCALE <value> | variable")]
    public string Timescale(string[] args)
    {
        if (args is not [var word, ..] || word.AsNumber is < 0 or > Time.HighestSpeed)
            return Console.Help("TIMESCALE");

        var routines = ServiceManager.Resolve<CoroutineService>();
        routines.StopAll(VariableTimescaleKey);
        if (word == "variable")
        {
            routines.StartNew(VariableTimescaleKey, VariableTimescale());
            return "variable timescale";
        }

        if (word.AsNumber is not { } scale)
            return "unknown timescale";

        Time.Scale = (float)scale;
        return FormattableString.Invariant($"setting timescale to {Time.Scale}");
    }

    [VexorConsoleCommand("TEST-ANALYTICS", "Run 1000 events to test batching/load", "TEST-ANALYTICS")]
    public string TestAnalytics(string[] args)
    {
        var sample = new SampleCustomEvent("lorem ipsum dolar set amet", "T-T-T-Test the base!");
        for (var count = 0; count <= 1000; count++)
            Platform.Analytics.TrackEvent(sample, sendImmediately: false);
        return "Analytics Sent";
    }

    [VexorConsoleCommand(["SET_TIME", "SETTIME"],
        "Sets the override time. If no time is specified, then there will be no override", "SET_TIME <time>")]
    public string SetTime(string[] args)
    {
        if (args is not [var first, ..])
        {
            Platform.TimeOverride = null;
            return "Clearing Override Time";
        }

        try
        {
            if (!DateTime.TryParse(first, CultureInfo.InvariantCulture, out _))
                return SetTimeAhead(args);

            Platform.TimeOverride = first;
            return $"Setting Override: {Platform.TimeOverride}";
        }
        catch (Exception problem) when (problem is FormatException or ArgumentOutOfRangeException)
        {
            Log.Error(problem.Message);
            return "Invalid Time";
        }
    }

    private static string SetTimeAhead(string[] offsets)
    {
        var time = Time.UtcNow;
        foreach (var match in offsets.Select(word => TimeOffset.Match(word)))
        {
            if (!match.Success)
                return $@"Set time: Invalid format {offsets[0]}; must be in [settime|set_time] ([+]?[\d]+[d|h|m|s])+ format";

            var unit = match.Groups[2].Value switch { "d" => 86400d, "h" => 3600, "m" => 60, "s" => 1, _ => 0 };
            time = time.AddSeconds(unit * (match.Groups[1].Value.AsInt ?? 0));
        }

        var text = time.ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture);
        Platform.TimeOverride = text;
        return $"Setting Override: {Platform.TimeOverride} from {text}";
    }

    private static IEnumerator VariableTimescale()
    {
        while (true)
        {
            Time.Scale = MathF.Sqrt(Dice.Range(0f, 20f));
            yield return null;
        }
    }

    /// <summary>Prints the outcome of a request when it comes, and returns <paramref name="placeholder"/> now.</summary>
    private static string Ask<T>(Promise<T> request, Func<T, string> describe, string placeholder, string failure = "Error:")
    {
        request.Then(reply => Console.Log(describe(reply))).Error(error => Console.Log(failure + error));
        return placeholder;
    }

    private static string AsJson(object reply) => Encoding.UTF8.GetString(Wire.Write(reply));
}
