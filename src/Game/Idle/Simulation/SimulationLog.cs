using Tickwork;

namespace Game.Idle;

/// <summary>Brings the simulation's complaints into the engine's log.</summary>
internal sealed class SimulationLog : ISimulationLog
{
    public static SimulationLog Instance { get; } = new();

    public void Warning(string message) => Log.Warning(message);

    public void Error(string message) => Log.Error(message);
}
