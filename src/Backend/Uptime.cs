using System.Globalization;
using System.Runtime.InteropServices;

namespace Backend;

/// <summary>How long the computer has been on, asleep or awake. It does not depend on the computer's date.</summary>
/// <param name="Boot">An id that changes when the computer is switched on; empty where the system has none.</param>
internal readonly record struct Uptime(string Boot, TimeSpan Length)
{
    private const string UptimeFile = "/proc/uptime";

    // Looked up once: where there is no such file, the clock asks at every reading.
    private static readonly bool HasFile = File.Exists(UptimeFile);

    /// <returns>Null where the system does not tell.</returns>
    public static Uptime? Read()
    {
        if (OperatingSystem.IsWindows())
            return new Uptime("", TimeSpan.FromMilliseconds(GetTickCount64()));
        if (!HasFile)
            return null;

        try
        {
            var seconds = File.ReadAllText(UptimeFile).Split(' ')[0];
            return new Uptime(
                File.ReadAllText("/proc/sys/kernel/random/boot_id").TrimEnd(),
                TimeSpan.FromSeconds(double.Parse(seconds, CultureInfo.InvariantCulture)));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or FormatException)
        {
            return null;
        }
    }

    [DllImport("kernel32.dll")]
    private static extern ulong GetTickCount64();
}
