using System.Runtime.InteropServices;
using Engine.Drawing;
using Engine.Platform;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine.Hosting;

/// <summary>Draws with the graphics card.</summary>
internal sealed unsafe class OpenGlSurface : IWindowSurface
{
    private const int StencilBits = 8;
    private const uint VendorName = 0x1F00, RendererName = 0x1F01, VersionName = 0x1F02, ShaderVersionName = 0x8B8C;

    // Beside the pictures: the glyphs' atlas, vertex buffers and the surfaces of materials.
    private const double CacheForEachRasterByte = 1.5;

    // These take several cores and twice the memory for what Skia draws on one.
    private static readonly string[] Imitations = ["llvmpipe", "softpipe", "SwiftShader", "Basic Render", "Software Renderer"];

    private SDL_GLContextState* _glContext;
    private GRGlInterface? _functions;
    private GRContext? _context;
    private GRBackendRenderTarget? _target;
    private SKSurface? _surface;

    public SDL_Window* Window { get; private set; }

    public bool WaitsForScreen { get; private set; }

    public GraphicsCard Card { get; private set; } = GraphicsCard.Software;

    /// <summary>Null, and a line in the log, where there is no OpenGL.</summary>
    public static OpenGlSurface? TryCreate(string title, Vector2 size, bool acceptsImitation)
    {
        // Where the driver is missing or does not fit, the X server refuses the context.
        XErrors.LogOnly();
        var surface = new OpenGlSurface();
        if (surface.Open(title, size, acceptsImitation) is not { } obstacle)
            return surface;

        Log.Info($"There is no OpenGL here ({obstacle}): drawing in software.");
        surface.Dispose();
        return null;
    }

    public bool Show(Renderer renderer, int width, int height)
    {
        if (_target is null || (_target.Width, _target.Height) != (width, height))
        {
            ReleaseTarget();
            _target = new GRBackendRenderTarget(
                width, height, 0, StencilBits, new GRGlFramebufferInfo(0, SKColorType.Rgba8888.ToGlSizedFormat()));
            _surface = SKSurface.Create(_context, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        }

        if (_surface is null || _context!.IsAbandoned)
            return false;

        // Below what is in view, all of that would be uploaded again for every frame.
        var rasters = Math.Max(renderer.Rasters.Budget, renderer.Rasters.Bytes);
        _context.SetResourceCacheLimit((long)(rasters * CacheForEachRasterByte));
        renderer.Draw(_surface.Canvas);
        _context.Flush();
        SDL_GL_SwapWindow(Window);
        return true;
    }

    public void Dispose()
    {
        ReleaseTarget();
        _context?.AbandonContext(releaseResources: true);
        _context?.Dispose();
        _functions?.Dispose();
        if (_glContext is not null)
            SDL_GL_DestroyContext(_glContext);
        if (Window is not null)
            SDL_DestroyWindow(Window);
    }

    /// <returns>What stood in the way, if anything.</returns>
    private string? Open(string title, Vector2 size, bool acceptsImitation)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 2);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        Window = SDL_CreateWindow(title, (int)size.X, (int)size.Y, IWindowSurface.Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (Window is null || (_glContext = SDL_GL_CreateContext(Window)) is null)
            return SDL_GetError();

        Card = new GraphicsCard(Ask(RendererName), Ask(VendorName), Ask(VersionName), Ask(ShaderVersionName));
        if (!acceptsImitation && Imitations.Any(Card.Name.Contains))
            return $"only an imitation, {Card.Name}";

        // GLX hands out an address for any name at all, and Skia would call the EGL ones.
        _functions = GRGlInterface.Create(
            name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        if (_functions is null || (_context = GRContext.CreateGl(_functions)) is null)
            return "its functions are incomplete";

        WaitsForScreen = SDL_GL_SetSwapInterval(1);
        return null;
    }

    private static string Ask(uint name) =>
        Marshal.PtrToStringUTF8(((delegate* unmanaged<uint, nint>)SDL_GL_GetProcAddress("glGetString"))(name)) ?? "";

    private void ReleaseTarget()
    {
        _surface?.Dispose();
        _target?.Dispose();
    }
}
