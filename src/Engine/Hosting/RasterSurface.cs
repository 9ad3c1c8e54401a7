using Engine.Drawing;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine.Hosting;

/// <summary>Draws with the processor, and hands the desktop the pixels that have changed.</summary>
internal sealed unsafe class RasterSurface : IWindowSurface
{
    private SKBitmap? _pixels;
    private SKCanvas? _canvas;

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
        if (_pixels is null || (_pixels.Width, _pixels.Height) != (width, height))
        {
            ReleasePixels();
            _pixels = new SKBitmap(width, height);
            _canvas = new SKCanvas(_pixels);
            renderer.Invalidate();
        }

        var target = SDL_GetWindowSurface(Window);
        if (target is null)
            return false;

        var drawn = renderer.DrawChanges(_canvas!);
        var changed = stackalloc SDL_Rect[drawn.Length];
        var count = 0;
        foreach (var area in drawn)
        {
            if (SKRectI.Intersect(area, SKRectI.Create(target->w, target->h)) is { Width: > 0, Height: > 0 } inside)
                changed[count++] = Copy(_pixels, inside, target);
        }
        return count == 0 || SDL_UpdateWindowSurfaceRects(Window, changed, count);
    }

    public void Dispose()
    {
        ReleasePixels();
        SDL_DestroyWindow(Window);
    }

    private static SDL_Rect Copy(SKBitmap pixels, SKRectI area, SDL_Surface* target)
    {
        var format = pixels.ColorType == SKColorType.Bgra8888
            ? SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888
            : SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888;
        var corner = target->pixels + area.Top * target->pitch + area.Left * SDL_BYTESPERPIXEL(target->format);
        SDL_ConvertPixels(
            area.Width, area.Height, format, pixels.GetAddress(area.Left, area.Top), pixels.RowBytes,
            target->format, corner, target->pitch);
        return new SDL_Rect { x = area.Left, y = area.Top, w = area.Width, h = area.Height };
    }

    private void ReleasePixels()
    {
        _canvas?.Dispose();
        _pixels?.Dispose();
    }
}
