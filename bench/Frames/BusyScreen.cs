using System.Globalization;
using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Hosting;
using Engine.Platform;
using Engine.Typography;
using Engine.Widgets;
using SkiaSharp;

namespace Bench.Frames;

/// <summary>
/// What the engine costs on a screen like the main one, against the same frames drawn by Skia alone.
/// Goals: a full frame at most 1.15, and no allocation; a frame in which nothing changed under 0.02.
/// </summary>
[MemoryDiagnoser]
public class BusyScreen
{
    private const int Frames = 60;

    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(1104, 621));
    private HeadlessHost _host = null!;
    private SKCanvas _canvas = null!;
    private SKPicture[] _recorded = [];

    [GlobalSetup(Targets = [nameof(BareSkia), nameof(FullFrame)])]
    public void Start()
    {
        _canvas = _surface.Canvas;
        _host = new HeadlessHost();
        Runtime.Assets.MountUnpacked(ContentFolder.Authored!);
        var screen = new SceneObject("Screen").Add<Canvas>().Owner;
        foreach (var row in Runtime.Assets.Load<Template>("specimens/busy-screen").Instantiate(screen).Find("Rows")!.Children)
            row.Add(new RunningRow(row.Find("Number")!.Get<Text>()!, row.Find("Bar")!.Get<Slider>()!, row.SiblingIndex + 1));

        FullFrame();
        _recorded = [.. Enumerable.Range(0, Frames).Select(_ => RecordFrame())];
    }

    [GlobalSetup(Target = nameof(NothingChanged))]
    public void StartAndFreeze()
    {
        Start();
        Time.Scale = 0;
        FullFrame();
    }

    [GlobalCleanup]
    public void Stop() => _host.Dispose();

    [Benchmark(Baseline = true, OperationsPerInvoke = Frames)]
    public void BareSkia()
    {
        foreach (var frame in _recorded)
            _canvas.DrawPicture(frame);
    }

    [Benchmark(OperationsPerInvoke = Frames)]
    public void FullFrame()
    {
        for (var frame = 0; frame < Frames; frame++)
        {
            _host.Step();
            if (Runtime.Renderer.NeedsDrawing)
                Runtime.Renderer.Draw(_canvas);
        }
    }

    [Benchmark(OperationsPerInvoke = Frames)]
    public void NothingChanged() => FullFrame();

    private SKPicture RecordFrame()
    {
        using var recorder = new SKPictureRecorder();
        _host.Step();

        // The renderer takes this kind of canvas for a graphics card. For any other it would turn and stretch the pictures
        // itself, and the recording would hold only the copying of the results.
        using var relay = new SKNWayCanvas(_canvas.DeviceClipBounds.Width, _canvas.DeviceClipBounds.Height);
        relay.AddCanvas(recorder.BeginRecording(_canvas.DeviceClipBounds));
        Runtime.Renderer.Draw(relay);
        return recorder.EndRecording();
    }

    private sealed class RunningRow(Text number, Slider bar, int pace) : Component
    {
        protected override void OnFrame()
        {
            Span<char> text = stackalloc char[16];
            text.TryWrite(CultureInfo.InvariantCulture, $"{100 + Time.SinceStart * 37 * pace % 900:F2} D", out var length);
            number.Set(text[..length]);
            bar.Value = (float)(Time.SinceStart / pace % 1);
        }
    }
}
