namespace Tests.Shared;

/// <summary>Counts what this thread allocates. Run the work once before: first calls fill caches and pools.</summary>
public static class Allocations
{
    /// <summary>In bytes.</summary>
    public static long Of(Action work)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
