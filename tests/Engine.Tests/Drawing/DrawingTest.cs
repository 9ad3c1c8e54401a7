using Engine.Drawing;
using Engine.Hosting;
using SkiaSharp;

namespace Engine.Tests.Drawing;

/// <summary>An engine with a small screen that can be drawn in every frame, as a window would.</summary>
public abstract class DrawingTest(bool waitsForWork = true)
    : EngineTest(new HeadlessOptions { ScreenSize = new(400, 300), WaitsForWork = waitsForWork })
{
    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(400, 300));

    protected static RasterCache Rasters => Runtime.Renderer.Rasters;

    public override void Dispose()
    {
        _surface.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Adds "test/picture", 100 units square.</summary>
    protected void AddPicture(string content) =>
        AddFile("picture.svg", $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">{content}</svg>""");

    /// <summary>Shows components on an object that covers the first 100 × 100 pixels.</summary>
    protected SceneObject ShowSquare(string components) =>
        Show($"""<object rect="0 0 100 100">{components}</object>""").Children[0];

    protected string Seen(int x, int y) => PixelAt(x, y).ToString();

    protected void DrawFrames(int count, Action<int>? before = null)
    {
        for (var frame = 0; frame < count; frame++)
        {
            before?.Invoke(frame);
            Host.Step();
            if (Runtime.Renderer.NeedsDrawing)
                Runtime.Renderer.Draw(_surface.Canvas);
        }
    }

    protected bool NextFrameNeedsDrawing()
    {
        Host.Step();
        return Runtime.Renderer.NeedsDrawing;
    }
}
