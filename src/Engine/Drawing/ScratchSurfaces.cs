using SkiaSharp;

namespace Engine.Drawing;

/// <summary>
/// Pixels of the screen's size and kind for what is not drawn straight on it. Content is drawn on a surface before a material
/// gets it: one for each depth of materials inside each other.
/// </summary>
internal sealed class ScratchSurfaces
{
    private readonly List<(SKSurface Surface, SKCanvas Canvas, SKRect Used)> _surfaces = [];
    private (GRRecordingContext? Context, Vector2 Size) _screen;
    private SoftwareShading? _shading;
    private Resampler? _resampler;
    private int _depth;

    public bool IsInSoftware { get; private set; }

    /// <summary>Only in software.</summary>
    public SoftwareShading? Shading => IsInSoftware ? _shading ??= new SoftwareShading(_screen.Size) : null;

    /// <inheritdoc cref="Shading"/>
    public Resampler? Resampler => IsInSoftware ? _resampler ??= new Resampler(_screen.Size) : null;

    public void Begin(SKCanvas screen, Vector2 size)
    {
        _depth = 0;
        IsInSoftware = screen is { Context: null } and not SKNoDrawCanvas;
        if (_screen == (screen.Context, size))
            return;

        Release();
        _screen = (screen.Context, size);
    }

    /// <summary>A clear canvas, clipped to the area.</summary>
    public SKCanvas Push(SKRect area)
    {
        if (_depth == _surfaces.Count)
        {
            var info = new SKImageInfo((int)_screen.Size.X, (int)_screen.Size.Y);
            var created =
                _screen.Context is { } context ? SKSurface.Create(context, budgeted: true, info) : SKSurface.Create(info);
            _surfaces.Add((created, created.Canvas, info.Rect));
        }

        // A shader may look beyond the area, and must not find what the last user left there.
        var (surface, canvas, used) = _surfaces[_depth];
        canvas.RestoreToCount(1);
        canvas.Save();
        canvas.ClipRect(used);
        canvas.Clear();
        canvas.Restore();

        canvas.Save();
        canvas.ClipRect(area);
        _surfaces[_depth++] = (surface, canvas, area);
        return canvas;
    }

    public SKSurface Pop() => _surfaces[--_depth].Surface;

    /// <summary>What is needed again is made anew.</summary>
    public void Release()
    {
        foreach (var scratch in _surfaces)
            scratch.Surface.Dispose();
        _surfaces.Clear();
        _shading?.Dispose();
        _resampler?.Dispose();
        (_shading, _resampler) = (null, null);
    }
}
