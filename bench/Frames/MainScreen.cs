using System.Globalization;
using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Authoring;
using Engine.Hosting;
using Game.Shell;
using Play.Tests.Playthrough;
using SkiaSharp;
using Varrow.Tools;

namespace Bench.Frames;

/// <summary>
/// The real main screen at 1280 × 720, late in the first building. Goals: a frame in software within 33 ms, scrolling no more
/// than 1.3 of that; and without the pixels, which is what a graphics card leaves to the processor, under 0.2.
/// </summary>
[MemoryDiagnoser]
public class MainScreen
{
    private const int Width = 1280, Height = 720, Frames = 120, FramesForANotch = 10;

    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(Width, Height));
    private readonly SKNoDrawCanvas _nowhere = new(Width, Height);
    private HeadlessGame _game = null!;
    private SKCanvas _pixels = null!;

    private HeadlessHost Host => _game.Host;

    [GlobalSetup]
    public void Start()
    {
        // The player who gets it there reads only English.
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo("en-US");
        TypeCatalog.Register(typeof(HeadlessGame).Assembly);
        GameSession.RegisterTypes();
        _pixels = _surface.Canvas;
        _game = new HeadlessGame(new Vector2(Width, Height));
        _game.Start();
        new SightedPlayer(Host, takePicture: _ => { }).PlayUntil(screen => screen.IsLateInTheFirstBuilding);
        Host.MovePointer(Host.ScreenSize / 2);
        Host.TurnWheel(new Vector2(0, 20));
        Host.Run(seconds: 2);
        Host.TurnWheel(new Vector2(0, -2));
        Scrolling();
    }

    [GlobalCleanup]
    public void Stop() => _game.Dispose();

    [Benchmark(Baseline = true, OperationsPerInvoke = Frames)]
    public void InSoftware() => Run(Frames, _pixels);

    [Benchmark(OperationsPerInvoke = Frames)]
    public void Scrolling()
    {
        for (var frame = 0; frame < Frames; frame += FramesForANotch)
        {
            Host.TurnWheel(new Vector2(0, frame < Frames / 2 ? -1 : 1));
            Run(FramesForANotch, _pixels);
        }
    }

    [Benchmark(OperationsPerInvoke = Frames)]
    public void WithoutThePixels() => Run(Frames, _nowhere);

    private void Run(int frames, SKCanvas canvas)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            Host.Step();
            Runtime.Renderer.Draw(canvas);
        }
    }
}
