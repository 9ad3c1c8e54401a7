using Backend;
using Engine;
using Engine.Authoring;
using Game.Bundles;
using Game.Framework;
using Game.Idle;
using Game.IdleScreen;
using Game.Live;
using Game.Online.Resources;
using Game.Shell;
using Game.Ui;
using SkiaSharp;
using Varrow.Tools;

namespace Bench.Frames;

/// <summary>
/// A frame of every panel, of a fight and of a story scene, in software at 1280 × 720, as a ratio to one of the main screen.
/// Goal: at most 2 for a whole frame. Unlike BenchmarkDotNet it counts processor time, so it also works on a busy machine.
/// </summary>
internal sealed class EveryScreen : IDisposable
{
    private const int Width = 1280, Height = 720, Frames = 10, Rounds = 12;
    private const double Goal = 2, SecondsToArrive = 2;

    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(Width, Height));
    private readonly HeadlessGame _game = new(new Vector2(Width, Height));
    private readonly UIPanel[] _mainScreen;

    /// <summary>In milliseconds a frame.</summary>
    /// <param name="Whole">With all of the screen drawn, as while it scrolls or fades.</param>
    /// <param name="Changes">With only the changes drawn, as the window does while it is left alone.</param>
    private readonly record struct Cost(double Whole, double Changes);

    private EveryScreen()
    {
        _game.Start(new HeadStart("harbour_kiosk_again", "2000 brass, 30 sunstone") { IsAutomated = true });
        _mainScreen = [.. UIMgr.Current.ActivePanels];

        // The first rounds only have the code compiled.
        for (var round = 0; round < 3; round++)
            Measure();
    }

    /// <param name="filter">Only screens with this in their name are measured.</param>
    /// <returns>Whether all meet the goal.</returns>
    public static bool Run(string filter)
    {
        TypeCatalog.Register(typeof(HeadlessGame).Assembly);
        GameSession.RegisterTypes();
        using var bench = new EveryScreen();
        Console.WriteLine($"{"",-36}{"whole, ms",10}{"ratio",8}{"changes, ms",14}{"ratio",8}");
        var meetsGoal = true;
        foreach (var (name, open) in bench.Screens().Where(screen => screen.Name.Contains(filter)))
        {
            // Anew for each, as the machine's speed goes up and down with its other work.
            var mainScreen = bench.Measure();
            open();
            meetsGoal &= Report(name, bench.Measure(), mainScreen);
            bench.ReturnToMainScreen();
        }
        return meetsGoal;
    }

    public void Dispose()
    {
        _game.Dispose();
        _surface.Dispose();
    }

    private IEnumerable<(string Name, Action Open)> Screens()
    {
        var panels = UIPanelMapping.GetEntryList().Select(entry => entry.systemType);
        foreach (var type in panels.Except(_mainScreen.Select(panel => panel.GetType())).ToArray())
            yield return (type.Name, () => _game.Open(type));

        yield return ("Story scene", PlayScene);
        yield return ("Fight", StartFight);
        yield return ("Last roof", LightLastLamp);
    }

    private void PlayScene()
    {
        PlotPointService.Current.PlayPlotPoint(new AssetBundleReference("plot_dusk_01_opening"), callback: null);
        _game.Host.RunUntil(() => ServiceManager.Find<PlotPointPlayer>() is { shotIndex: >= 0 });
    }

    /// <summary>The one with its town upside down. The others are plain copies of pixels, drawn in a sixth of the time.</summary>
    private void StartFight()
    {
        BossFightPanel.OpenWith(new AssetBundleReference("observatory_again", "shootout_configs"), onGameOver: _ => { });
        _game.Host.RunUntil(() => ServiceManager.Find<BossFight>() is { IsActive: true });
        _game.Host.Run(seconds: 5);
    }

    private void LightLastLamp()
    {
        var definitions = ResourceCache.Current;
        var last = TickworkService.Current.ServerContent.Archetype!.StageSymbols[^1];
        definitions.FetchBySymbol(last, null);
        _game.Host.RunUntil(() => !definitions.IsFetching);
        OperationRebootLegacyPanel.OpenWith((StageArchetype)definitions.GetCached(last)!, null);
        _game.Host.Run(seconds: 15, step: 0.1);
    }

    private void ReturnToMainScreen()
    {
        ServiceManager.Find<PlotPointPlayer>()?.Cleanup();
        foreach (var panel in UIMgr.Current.ActivePanels.Except(_mainScreen).Reverse().ToArray())
            panel.Close();
        foreach (var panel in _mainScreen.Where(panel => !panel.IsOpen))
            panel.Open();
        _game.Host.Run(seconds: 1, step: 0.1);
    }

    private Cost Measure()
    {
        _game.Host.Run(SecondsToArrive, step: 0.1);
        return new Cost(Milliseconds(Runtime.Renderer.Invalidate), Milliseconds(() => { }));
    }

    /// <summary>The best of a few rounds: the first also rasterises the pictures.</summary>
    private double Milliseconds(Action beforeDrawing) => Enumerable.Range(0, Rounds).Min(_ =>
    {
        var start = Environment.CpuUsage.TotalTime;
        for (var frame = 0; frame < Frames; frame++)
        {
            _game.Host.Step();
            beforeDrawing();
            if (Runtime.Renderer.NeedsDrawing)
                Runtime.Renderer.DrawChanges(_surface.Canvas);
        }
        return (Environment.CpuUsage.TotalTime - start).TotalMilliseconds / Frames;
    });

    private static bool Report(string name, Cost cost, Cost mainScreen)
    {
        var (whole, changes) = (cost.Whole / mainScreen.Whole, cost.Changes / mainScreen.Changes);
        var verdict = whole <= Goal ? "" : "  above the goal";
        Console.WriteLine($"{name,-36}{cost.Whole,10:F1}{whole,8:F2}{cost.Changes,14:F1}{changes,8:F2}{verdict}");
        return whole <= Goal;
    }
}
