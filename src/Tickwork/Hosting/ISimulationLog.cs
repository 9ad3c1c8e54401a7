namespace Tickwork;

/// <summary>Where the few parts that have no bus to report on write their complaints.</summary>
public interface ISimulationLog
{
    void Warning(string message);
    void Error(string message);
}
