using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Authoring;
using Game.Collection;
using Game.Shell;
using SkiaSharp;
using Varrow.Tools;

namespace Bench.Frames;

/// <summary>
/// The guild with all fifteen members at 1280 × 720, drawn in software while the machines run behind it.
/// Goal: a frame of the scrolling list costs at most 1.5 times one of the main screen.
/// </summary>
[MemoryDiagnoser]
public class GuildScreen
{
    private const int Width = 1280, Height = 720, Frames = 120, FramesForANotch = 10;

    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(Width, Height));
    private HeadlessGame _game = null!;

    [GlobalSetup(Target = nameof(MainScreen))]
    public void Start()
    {
        TypeCatalog.Register(typeof(HeadlessGame).Assembly);
        GameSession.RegisterTypes();
        _game = new HeadlessGame(new Vector2(Width, Height));
        _game.Start(new("harbour_kiosk_again") { IsAutomated = true });
        _game.Host.MovePointer(_game.Host.ScreenSize / 2);
        _game.Host.Run(seconds: 2);
    }

    [GlobalSetup(Target = nameof(ScrollingGuild))]
    public void OpenTheGuild()
    {
        Start();
        _game.Open(typeof(AgentsListPanel));
        _game.Host.Run(seconds: 2);
    }

    [GlobalCleanup]
    public void Stop() => _game.Dispose();

    [Benchmark(Baseline = true, OperationsPerInvoke = Frames)]
    public void MainScreen() => Run(Frames);

    [Benchmark(OperationsPerInvoke = Frames)]
    public void ScrollingGuild()
    {
        for (var frame = 0; frame < Frames; frame += FramesForANotch)
        {
            _game.Host.TurnWheel(new Vector2(0, frame / FramesForANotch % 4 < 2 ? -1 : 1));
            Run(FramesForANotch);
        }
    }

    private void Run(int frames)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            _game.Host.Step();
            Runtime.Renderer.Draw(_surface.Canvas);
        }
    }
}
