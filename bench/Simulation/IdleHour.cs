using BenchmarkDotNet.Attributes;
using Tickwork.Tests;

namespace Bench.Simulation;

/// <summary>
/// A thousand automated generators through one hour of ticks. The hour counts as 3600 operations, so the mean is the real
/// time that one simulated second takes: 1 ms is a ratio of 1 to 1000.
/// </summary>
[MemoryDiagnoser]
public class IdleHour
{
    private const int Seconds = 3600;

    private World _world = null!;

    [Params(Bus.Immediate, Bus.Queued)]
    public Bus Bus { get; set; }

    [GlobalSetup]
    public void Build() => _world = AutomatedWorld.Of(Bus, generators: 1000);

    [Benchmark(OperationsPerInvoke = Seconds)]
    public double SimulatedSecond()
    {
        for (var tick = 0; tick < Seconds / World.TickSeconds; tick++)
            _world.Pass(World.TickSeconds);
        return _world.Money;
    }
}
