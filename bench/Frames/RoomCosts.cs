using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Hosting;
using Engine.Platform;
using Game.IdleScreen;
using SkiaSharp;

namespace Bench.Frames;

/// <summary>
/// What each room costs in software: a frame with all its parts in motion, and the first frame, which rasterises its layers.
/// Goal: no new room is dearer in either than the dearest room of the three lower buildings.
/// </summary>
public class RoomCosts
{
    private const int Frames = 30;

    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(1104, 621));
    private HeadlessHost _host = null!;
    private Picture _picture = null!;

    public static IEnumerable<string> Rooms => new DirectoryInfo(Path.Combine(ContentFolder.Authored!, "bundles"))
        .EnumerateDirectories("room_*").Select(bundle => bundle.Name["room_".Length..]).Order();

    [ParamsSource(nameof(Rooms))]
    public string Room { get; set; } = "";

    [GlobalSetup]
    public void Start()
    {
        TypeCatalog.Register(typeof(GeneratorRoom).Assembly);
        _host = new HeadlessHost();
        Runtime.Assets.MountUnpacked(ContentFolder.Authored!);
        var screen = new SceneObject("Screen").Add<Canvas>().Owner;
        _picture = Runtime.Assets.Load<Template>($"room_{Room}/{Room}").Instantiate(screen).Get<LayeredImage>()!.Picture!;
        Frame();
    }

    [GlobalCleanup]
    public void Stop() => _host.Dispose();

    [Benchmark(OperationsPerInvoke = Frames)]
    public void Frame()
    {
        for (var frame = 0; frame < Frames; frame++)
            StepAndDraw();
    }

    [Benchmark]
    public void Rasterise()
    {
        _picture.Release();
        StepAndDraw();
    }

    private void StepAndDraw()
    {
        _host.Step();
        Runtime.Renderer.Draw(_surface.Canvas);
    }
}
