using BenchmarkDotNet.Attributes;
using Tickwork.Tests;

namespace Bench.Simulation;

/// <summary>Ten generators catch up with the time away. A month should cost what a minute does: under 1 ms.</summary>
[MemoryDiagnoser]
public class TimeAway
{
    private readonly World _world = AutomatedWorld.Of(Bus.Immediate, generators: 10);

    [Benchmark(Baseline = true)]
    public double OneMinute() => ReturnAfter(TimeSpan.FromMinutes(1));

    [Benchmark]
    public double ThirtyDays() => ReturnAfter(TimeSpan.FromDays(30));

    private double ReturnAfter(TimeSpan away)
    {
        // Back in time and not forward: a million runs of a month each would leave the calendar.
        foreach (var generator in _world.Stage.generators)
        {
            generator.End();
            generator.generatorSavedData.BeginProduction(_world.Clock.Now - away);
            generator.Begin();
        }
        _world.Timers.ReturnToNormal();
        return _world.Money;
    }
}
