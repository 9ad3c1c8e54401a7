using System.Diagnostics;

namespace Tickwork;

/// <summary>The log of a host that names none.</summary>
internal sealed class TraceLog : ISimulationLog
{
    public static TraceLog Instance { get; } = new();

    public void Warning(string message) => Trace.TraceWarning(message);

    public void Error(string message) => Trace.TraceError(message);
}
