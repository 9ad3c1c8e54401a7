using Engine.Drawing;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine.Hosting;

/// <summary>Draws with the processor, and hands the desktop finished pixels.</summary>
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
        }

        renderer.Draw(_canvas!);
        var target = SDL_GetWindowSurface(Window);
        if (target is null)
            return false;

        var format = _pixels.ColorType == SKColorType.Bgra8888
            ? SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888
            : SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888;
        SDL_ConvertPixels(
            Math.Min(width, target->w), Math.Min(height, target->h),
            format, _pixels.GetPixels(), _pixels.RowBytes,
            target->format, target->pixels, target->pitch);
        return SDL_UpdateWindowSurface(Window);
    }

    public void Dispose()
    {
        ReleasePixels();
        SDL_DestroyWindow(Window);
    }

    private void ReleasePixels()
    {
        _canvas?.Dispose();
        _pixels?.Dispose();
    }
}
