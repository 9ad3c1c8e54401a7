using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Drawing;
using Engine.Hosting;
using Engine.Widgets;

namespace Bench.Frames;

/// <summary>Ten thousand objects that do nothing. Goals: under 0.5 ms a frame, and a day of game time in seconds.</summary>
[MemoryDiagnoser]
public class IdleObjects
{
    private HeadlessHost _host = null!;

    [GlobalSetup]
    public void Start()
    {
        _host = new HeadlessHost();
        var screen = new SceneObject("Screen").Add<Canvas>().Owner;
        for (var index = 0; index < 10_000; index++)
        {
            var idler = new SceneObject("Idler", screen);
            idler.Add<Box>();
            idler.Add<Button>();
        }
        _host.RunFrames(2);
    }

    [GlobalCleanup]
    public void Stop() => _host.Dispose();

    [Benchmark]
    public void OneFrame() => _host.Step();

    [Benchmark]
    public void OneDayAtSixtyFramesASecond() => _host.Run(TimeSpan.FromDays(1).TotalSeconds);
}
