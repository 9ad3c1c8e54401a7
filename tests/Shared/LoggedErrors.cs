using Engine;
using Engine.Hosting;

namespace Tests.Shared;

/// <summary>An error in the log fails a test, unless the test has taken it.</summary>
public static class LoggedErrors
{
    public static List<string> TakeErrors(this HeadlessHost host)
    {
        var messages = host.Errors.Select(entry => entry.Message).ToList();
        host.Logged.RemoveAll(entry => entry.Level >= LogLevel.Error);
        return messages;
    }

    /// <summary>Passes over the lines that are warnings only so that they stand out in a player's log.</summary>
    public static void AssertNoWarnings(this HeadlessHost host) => Assert.Empty(host.Logged
        .Where(entry => entry.Level >= LogLevel.Warning)
        .Select(entry => entry.Message)
        .Except(["SetContent", "HandleResume", "OnApplicationPause", "ShardUpgradeButton OnClick"]));

    public static void AssertNoErrors(this HeadlessHost host)
    {
        if (host.Errors.Any())
            Assert.Fail($"Errors were logged:\n{string.Join('\n', host.Errors)}");
    }
}
