using Engine.Drawing;
using SDL;

namespace Engine.Hosting;

/// <summary>A window together with the way its pixels are made, which has to be chosen when it is created.</summary>
internal unsafe interface IWindowSurface : IDisposable
{
    const SDL_WindowFlags Flags =
        SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;

    SDL_Window* Window { get; }

    /// <summary>Whether <see cref="Show"/> returns only when the screen has taken the picture.</summary>
    bool WaitsForScreen { get; }

    /// <returns>False if it cannot draw any more.</returns>
    bool Show(Renderer renderer, int width, int height);
}
