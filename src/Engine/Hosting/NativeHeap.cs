using System.Runtime.InteropServices;

namespace Engine.Hosting;

/// <summary>The memory that pixels live in, outside the collector's reach.</summary>
internal static unsafe class NativeHeap
{
    private const int MappingThreshold = -3;
    private const int LargeBlock = 256 << 10;

    /// <summary>
    /// Once a large block has been freed, the allocator of most Linux systems keeps all others of that size for itself:
    /// some 70 MB of rasters long gone. A fixed threshold stops that.
    /// </summary>
    public static void GiveLargeBlocksBack()
    {
        if (OperatingSystem.IsLinux()
            && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out var set))
            ((delegate* unmanaged<int, int, int>)set)(MappingThreshold, LargeBlock);
    }
}
