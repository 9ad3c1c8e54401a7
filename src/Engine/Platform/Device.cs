using System.Runtime.InteropServices;

namespace Engine.Platform;

/// <summary>Facts about the machine.</summary>
public static class Device
{
    private const string CpuInfo = "/proc/cpuinfo";

    public static string PlatformName => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    public static string SystemDescription => RuntimeInformation.OSDescription;

    public static string Model => $"{PlatformName} desktop ({RuntimeInformation.OSArchitecture})";

    /// <summary>The processor's own name where the system tells it, else its architecture.</summary>
    public static string Processor => field ??= Environment.GetEnvironmentVariable("PROCESSOR_IDENTIFIER")
        ?? (File.Exists(CpuInfo) ? File.ReadLines(CpuInfo).FirstOrDefault(IsModelName)?.Split(':', 2)[^1].Trim() : null)
        ?? RuntimeInformation.ProcessArchitecture.ToString();

    public static int MemoryInMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>What desktops assume; the true figure is not to be had.</summary>
    public static float DotsPerInch => 96 * Runtime.Host.Density;

    private static bool IsModelName(string line) => line.StartsWith("model name", StringComparison.Ordinal);
}
