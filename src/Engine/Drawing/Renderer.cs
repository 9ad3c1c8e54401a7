using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>Draws the canvases, knows whether that is needed, and finds what is seen at a point.</summary>
public sealed class Renderer
{
    private readonly DrawList _list = new();
    private readonly Compositor _compositor = new();
    private readonly List<SKRectI> _drawn = [];
    private bool _hasAllChanged = true;
    private int _skippedFrames;

    // Until it is told to look at the processor, Skia draws with the instructions of the oldest, at half the speed.
    internal Renderer() => SKGraphics.Init();

    /// <summary>What is seen where nothing is drawn.</summary>
    public Color Background
    {
        get;
        set
        {
            field = value;
            Invalidate();
        }
    } = Color.Black;

    public RasterCache Rasters { get; } = new();

    /// <summary>Whether anything that shows has changed since the last <see cref="Draw"/>.</summary>
    public bool NeedsDrawing { get; private set; } = true;

    /// <summary>Counts the changes, for those who must notice one whether it has been drawn or not.</summary>
    internal int Version { get; private set; }

    /// <summary>The number of the current frame, not counting those that the host has skipped.</summary>
    internal int Frame => Time.Frame - _skippedFrames;

    internal List<WorldLayer> Worlds { get; } = [];

    internal ReadOnlySpan<DrawList.Entry> Entries => _list.Entries;

    internal bool IsEmpty => _list.Entries.IsEmpty;

    /// <summary>Asks for the whole screen to be drawn again.</summary>
    public void Invalidate()
    {
        _hasAllChanged = true;
        RequestFrame();
    }

    /// <summary>Draws the whole screen on a surface of the host's screen size.</summary>
    public void Draw(SKCanvas canvas)
    {
        BeginFrame();
        _compositor.Draw(canvas, _list.Entries, Background);
    }

    /// <summary>
    /// Draws only what has changed, on a surface that still holds what the last call left. For a new surface,
    /// <see cref="Invalidate"/> first.
    /// </summary>
    /// <returns>The areas that were drawn, in pixels from the upper left. Good until the next call.</returns>
    public ReadOnlySpan<SKRectI> DrawChanges(SKCanvas canvas)
    {
        BeginFrame();
        var everywhere = _hasAllChanged;
        _hasAllChanged = false;
        _drawn.Clear();
        _compositor.DrawChanges(canvas, _list.Entries, Background, everywhere, _drawn);
        return CollectionsMarshal.AsSpan(_drawn);
    }

    /// <summary>The foremost graphic that catches the pointer at this point of the screen.</summary>
    public Graphic? Pick(Vector2 point)
    {
        var entries = _list.Entries;
        for (var index = entries.Length - 1; index >= 0; index--)
        {
            var (graphic, group, mask, _, _, _) = entries[index];
            if (graphic.CatchesPointer && group is not { LetsPointerThrough: true }
                && graphic.Transform.Contains(point) && (mask?.Shows(point) ?? true))
                return graphic;
        }
        return null;
    }

    internal SKBitmap DrawBitmap()
    {
        var bitmap = new SKBitmap((int)Runtime.Host.ScreenSize.X, (int)Runtime.Host.ScreenSize.Y);
        using var canvas = new SKCanvas(bitmap);
        Draw(canvas);
        return bitmap;
    }

    /// <summary>Asks for a frame after a change that the graphics or their footprints will show the place of.</summary>
    internal void RequestFrame()
    {
        NeedsDrawing = true;
        Version++;
    }

    /// <summary>Asks, while drawing, for the present graphic to be drawn in the next frame too.</summary>
    internal void DrawAgain()
    {
        _compositor.Current?.HasChanged = true;
        RequestFrame();
    }

    /// <summary>Something that is drawn came, went, or changed its place in the order.</summary>
    internal void InvalidateOrder()
    {
        _list.IsStale = true;
        Invalidate();
    }

    /// <summary>Counts a frame that is not drawn, though nothing has left the view.</summary>
    internal void SkipFrame() => _skippedFrames++;

    internal void LocateRasters() => _compositor.Locate(_list.Entries);

    internal void FitCanvases()
    {
        foreach (var canvas in Runtime.Scenes.FindAll<Canvas>().ToArray())
            canvas.Fit();
        Invalidate();
    }

    /// <summary>Gives back its pixels, while the graphics card is still there. It makes them anew if it draws again.</summary>
    internal void Release()
    {
        _compositor.Release();
        Rasters.Clear();
    }

    private void BeginFrame()
    {
        foreach (var world in Worlds)
            world.Align();
        NeedsDrawing = false;
    }
}
