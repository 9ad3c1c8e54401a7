using Engine.Hosting;
using Engine.Platform;
using SDL;

namespace Engine.Tests.Hosting;

/// <summary>Opens real windows with a real sound device, though nobody sees the one or hears the other.</summary>
public abstract class WindowTest : IDisposable
{
    protected WindowTest() => Options = new WindowOptions("Test", UserFolders.Inside(Folder)) { DrawInSoftware = true };

    protected string Folder { get; } = Directory.CreateTempSubdirectory("window").FullName;

    protected WindowOptions Options { get; }

    public void Dispose()
    {
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    protected static WindowHost Open(WindowOptions options)
    {
        // SDL forgets them when a window closes.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "dummy"u8);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        return new WindowHost(options);
    }
}
