using System.Runtime.CompilerServices;

/// <summary>
/// Switches off the test runner's reports to its maker, which it sends unless this variable is set: nothing here calls another
/// machine. It runs before the program's first line.
/// </summary>
internal static class TestRunner
{
    public const string OptOut = "TESTINGPLATFORM_TELEMETRY_OPTOUT";

    [ModuleInitializer]
    internal static void StaySilent() => Environment.SetEnvironmentVariable(OptOut, "1");
}
