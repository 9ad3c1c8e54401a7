using System.Runtime.InteropServices;

namespace Varrow;

/// <summary>The terminal that the program was started from, if there is one.</summary>
internal static class Terminal
{
    private const int ParentProcess = -1;

    /// <summary>
    /// Lets the program print there. On Windows it is published without a console of its own, and does not inherit one.
    /// Call it before the first use of <see cref="Console"/>.
    /// </summary>
    public static void Attach()
    {
        if (OperatingSystem.IsWindows())
            AttachConsole(ParentProcess);
    }

    [DllImport("kernel32.dll")]
    private static extern bool AttachConsole(int process);
}
