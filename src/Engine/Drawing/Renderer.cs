using SkiaSharp;

namespace Engine.Drawing;

/// <summary>Draws the canvases, knows whether that is needed, and finds what is seen at a point.</summary>
public sealed class Renderer
{
    private readonly DrawList _list = new();
    private readonly Painter _painter = new();

    internal Renderer() { }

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

    public void Invalidate() => (NeedsDrawing, Version) = (true, Version + 1);

    /// <summary>Draws the whole screen on a surface of the host's screen size.</summary>
    public void Draw(SKCanvas canvas)
    {
        NeedsDrawing = false;
        var screen = new Rect(Vector2.Zero, Runtime.Host.ScreenSize);
        _painter.Begin(canvas, screen.Height);
        canvas.Clear(Background.ToSkia());

        var unclipped = canvas.Save();
        Mask? clip = null;
        foreach (var (graphic, group, mask, _, _) in _list.Entries)
        {
            _painter.Alpha = group?.TotalAlpha ?? 1;
            if (_painter.Alpha * graphic.Alpha <= 0 || !IsInView(graphic, mask, screen))
                continue;

            if (mask != clip)
            {
                canvas.RestoreToCount(unclipped);
                canvas.Save();
                (clip = mask)?.Clip(_painter);
            }
            Draw(graphic);
        }
        canvas.RestoreToCount(unclipped);
    }

    /// <summary>The foremost graphic that catches the pointer at this point of the screen.</summary>
    public Graphic? Pick(Vector2 point)
    {
        var entries = _list.Entries;
        for (var index = entries.Length - 1; index >= 0; index--)
        {
            var (graphic, group, mask, _, _) = entries[index];
            if (graphic.CatchesPointer && group is not { LetsPointerThrough: true }
                && graphic.Transform.Contains(point) && (mask?.Shows(point) ?? true))
                return graphic;
        }
        return null;
    }

    /// <summary>Something that is drawn came, went, or changed its place in the order.</summary>
    internal void InvalidateOrder()
    {
        _list.IsStale = true;
        Invalidate();
    }

    internal void FitCanvases()
    {
        foreach (var canvas in Runtime.Scenes.FindAll<Canvas>().ToArray())
            canvas.Fit();
        Invalidate();
    }

    private static bool IsInView(Graphic graphic, Mask? mask, Rect screen)
    {
        var bounds = graphic.Bounds.Transformed(graphic.Transform.LocalToWorld).Intersect(screen);
        return !bounds.IsEmpty && (mask is null || bounds.Overlaps(mask.Opening));
    }

    private void Draw(Graphic graphic)
    {
        var saves = _painter.Canvas.SaveCount;
        try
        {
            _painter.Enter(graphic.Transform);
            graphic.WasDrawn = true;
            graphic.Draw(_painter);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, graphic);
            _painter.Canvas.RestoreToCount(saves);
        }
    }
}
