using BenchmarkDotNet.Attributes;
using Tickwork;
using Tickwork.Tests;

namespace Bench.Simulation;

/// <summary>The most units affordable, one short of a milestone 500 away: one pass against pricing each count anew.</summary>
[MemoryDiagnoser]
public class BuyMax
{
    private readonly World _world = new(Bus.Immediate);
    private readonly IGenerator _generator;
    private readonly UnitPrice _price;

    public BuyMax()
    {
        _generator = _world.Equip(_world.Start(new Machine("mill") { Ramping = 1.02, Milestones = [501] }));
        _price = UnitPrice.For(_generator.generatorBalanceData);
        _world.Money = _price.OfMany(1, 499);
    }

    [Benchmark(Baseline = true)]
    public int EachCountAnew()
    {
        var count = 0;
        while (_generator.CanIncrementGeneratorUnit(count + 1))
            count++;
        return count;
    }

    [Benchmark]
    public int Economy() => _world.Economy.GetMaxGeneratorUnit(_generator, true);

    [Benchmark]
    public int SharedArithmetic() => _price.BuyMax(1, _world.Money, 0, 501);
}
