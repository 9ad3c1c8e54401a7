using System.Runtime.InteropServices;

namespace Engine.Platform;

/// <summary>Facts about the machine.</summary>
public static class Device
{
    public static string PlatformName => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    public static string SystemDescription => RuntimeInformation.OSDescription;

    public static string Model => $"{PlatformName} desktop ({RuntimeInformation.OSArchitecture})";

    public static int MemoryInMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>What desktops assume; the true figure is not to be had.</summary>
    public static float DotsPerInch => 96 * Runtime.Host.Density;
}
