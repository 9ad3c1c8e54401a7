namespace Tickwork.Tests;

/// <summary>The two buses that the simulation has to work on.</summary>
public enum Bus
{
    Queued,
    Immediate,
}
