using System.Globalization;
using Backend;
using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Authoring;
using Engine.Hosting;
using Game.Bundles;
using Game.Framework;
using Game.Live;
using Game.Shell;
using Game.Store;
using Play.Tests.Playthrough;
using SkiaSharp;
using Varrow.Tools;

namespace Bench.Frames;

/// <summary>
/// The real main screen at 1280 × 720, late in the first building. Goals: a frame in software within 33 ms, scrolling no more
/// than 1.3 of that; without the pixels, which is what a graphics card leaves to the processor, under 0.2; and the busiest wave
/// of the gloaming hour and the fully stocked market no more than 1.5.
/// </summary>
[MemoryDiagnoser]
public class MainScreen
{
    private const int Width = 1280, Height = 720, Frames = 120, FramesForANotch = 10, FramesForAClick = 20;

    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(Width, Height));
    private readonly SKNoDrawCanvas _nowhere = new(Width, Height);
    private HeadlessGame _game = null!;
    private SKCanvas _pixels = null!;

    private HeadlessHost Host => _game.Host;

    [GlobalSetup]
    public void Start()
    {
        Boot(new HeadStart());
        new SightedPlayer(Host, takePicture: _ => { }).PlayUntil(screen => screen.IsLateInTheFirstBuilding);
        Host.MovePointer(Host.ScreenSize / 2);
        Host.TurnWheel(new Vector2(0, 20));
        Host.Run(seconds: 2);
        Host.TurnWheel(new Vector2(0, -2));
        Scrolling();
    }

    /// <summary>The last wave of the second Glasshouse, without an end: the longest Kite.</summary>
    [GlobalSetup(Target = nameof(BusiestWave))]
    public void StartFight()
    {
        Start();
        BossFightPanel.OpenWith(new AssetBundleReference("glasshouse_again", "shootout_configs"), onGameOver: _ => { });
        Host.RunUntil(() => ServiceManager.Find<BossFight>() is { IsActive: true });

        var config = Runtime.Assets.Load<ShootoutConfig>("shootout_configs/glasshouse_again");
        config.shootoutDuration = 1e6f;
        config.waves = [config.waves[^1]];
        config.waves[0].config.enemiesToComplete = int.MaxValue;
        Host.Run(seconds: 8);
    }

    [GlobalSetup(Target = nameof(Market))]
    public void StartMarket()
    {
        Boot(new HeadStart("glasshouse_again", "2000 brass, 30 sunstone") { IsAutomated = true });
        ShopPanel.OpenWith(backAction: null, onOpened: null, focusOnStore: null);
        Host.Run(seconds: 3);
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

    /// <summary>With three clicks a second, every other one of which hits.</summary>
    [Benchmark(OperationsPerInvoke = Frames)]
    public void BusiestWave()
    {
        var enemies = ServiceManager.Resolve<BossFight>().enemyManager.activeEnemies;
        for (var click = 0; click < Frames / FramesForAClick; click++)
        {
            var target = click % 2 == 0 && enemies is [var oldest, ..] ? oldest.myCollider.WorldCenter : Vector2.Zero;
            Host.SendInOneFrame(
                HeadlessHost.FrameTime, new(HostEventKind.PointerDown) { Position = target }, new(HostEventKind.PointerUp));
            Runtime.Renderer.Draw(_pixels);
            Run(FramesForAClick - 1, _pixels);
        }
    }

    [Benchmark(OperationsPerInvoke = Frames)]
    public void Market() => Run(Frames, _pixels);

    private void Boot(HeadStart start)
    {
        // The player who gets it there reads only English.
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo("en-US");
        TypeCatalog.Register(typeof(HeadlessGame).Assembly);
        GameSession.RegisterTypes();
        _pixels = _surface.Canvas;
        _game = new HeadlessGame(new Vector2(Width, Height));
        _game.Start(start);
    }

    private void Run(int frames, SKCanvas canvas)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            Host.Step();
            Runtime.Renderer.Draw(canvas);
        }
    }
}
