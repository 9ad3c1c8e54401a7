using Engine.Drawing;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine.Hosting;

/// <summary>Draws with the processor, and hands the desktop the pixels that have changed.</summary>
internal sealed unsafe class RasterSurface : IWindowSurface
{
    private static readonly SDL_PixelFormat Format = SKImageInfo.PlatformColorType == SKColorType.Bgra8888
        ? SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888
        : SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888;

    private SKBitmap? _pixels;
    private SKCanvas? _canvas;
    private nint _shared;

    public RasterSurface(string title, Vector2 size)
    {
        // Or SDL would look for a graphics card again, only to copy these pixels.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, SDL_GetCurrentVideoDriver() == "x11" ? "0" : "1");
        Window = SDL_CreateWindow(title, (int)size.X, (int)size.Y, IWindowSurface.Flags);
        if (Window is null)
            throw new CannotStartException($"The window cannot be opened: {SDL_GetError()}.");
    }

    public SDL_Window* Window { get; }

    public bool WaitsForScreen => false;

    public bool Show(Renderer renderer, int width, int height)
    {
        var target = SDL_GetWindowSurface(Window);
        if (target is null)
            return false;

        // Where the window's own pixels are of Skia's kind, as they usually are, they are drawn on directly.
        var shared = (target->format, target->w, target->h) == (Format, width, height) ? target->pixels : 0;
        if (_pixels is null || (_pixels.Width, _pixels.Height, _shared) != (width, height, shared))
        {
            ReleasePixels();
            _shared = shared;
            _pixels = shared == 0 ? new SKBitmap(width, height) : new SKBitmap();
            if (shared != 0)
                _pixels.InstallPixels(new SKImageInfo(width, height), shared, target->pitch);
            _canvas = new SKCanvas(_pixels);
            renderer.Invalidate();
        }

        var drawn = renderer.DrawChanges(_canvas!);
        var changed = stackalloc SDL_Rect[drawn.Length];
        var count = 0;
        foreach (var area in drawn)
        {
            if (SKRectI.Intersect(area, SKRectI.Create(target->w, target->h)) is not { Width: > 0, Height: > 0 } inside)
                continue;

            if (shared == 0)
                Copy(_pixels, inside, target);
            changed[count++] = new SDL_Rect { x = inside.Left, y = inside.Top, w = inside.Width, h = inside.Height };
        }
        return count == 0 || SDL_UpdateWindowSurfaceRects(Window, changed, count);
    }

    public void Dispose()
    {
        ReleasePixels();
        SDL_DestroyWindow(Window);
    }

    private static void Copy(SKBitmap pixels, SKRectI area, SDL_Surface* target)
    {
        var corner = target->pixels + area.Top * target->pitch + area.Left * SDL_BYTESPERPIXEL(target->format);
        SDL_ConvertPixels(
            area.Width, area.Height, Format, pixels.GetAddress(area.Left, area.Top), pixels.RowBytes,
            target->format, corner, target->pitch);
    }

    private void ReleasePixels()
    {
        _canvas?.Dispose();
        _pixels?.Dispose();
    }
}
