using System.Collections;
using System.Diagnostics;
using Engine.Hosting;
using Engine.Platform;
using Engine.Tests.Objects;
using SDL;

namespace Engine.Tests.Hosting;

/// <summary>A real window, on a desktop that nobody sees.</summary>
public sealed class WindowClosingTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("window").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_minimised_window_closes_at_once()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "dummy"u8);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        using var host = new WindowHost(new WindowOptions("Test", UserFolders.Inside(_folder)) { DrawInSoftware = true });
        var closedAt = 0L;
        new SceneObject("Player").Add<Idler>().StartRoutine(Close());
        host.Run();

        Assert.True(Runtime.IsPaused);
        // Its rest alone is four.
        Assert.InRange(Stopwatch.GetElapsedTime(closedAt).TotalSeconds, 0, 3.5);

        IEnumerator Close()
        {
            // Even an empty window is shown after some frames.
            for (var frame = 0; frame < 20; frame++)
                yield return null;

            closedAt = Stopwatch.GetTimestamp();
            Push(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED);
            Push(SDL_EventType.SDL_EVENT_QUIT);
        }
    }

    private static unsafe void Push(SDL_EventType type)
    {
        var happened = new SDL_Event { type = (uint)type };
        SDL3.SDL_PushEvent(&happened);
    }
}
