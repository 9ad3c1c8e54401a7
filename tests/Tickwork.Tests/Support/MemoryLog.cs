namespace Tickwork.Tests;

/// <summary>A log that keeps its lines.</summary>
public sealed class MemoryLog : ISimulationLog
{
    public List<string> Lines { get; } = [];

    public void Warning(string message) => Lines.Add(message);

    public void Error(string message) => Lines.Add(message);
}
