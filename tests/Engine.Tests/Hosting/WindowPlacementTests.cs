using Engine.Hosting;
using Engine.Platform;
using SDL;

namespace Engine.Tests.Hosting;

/// <summary>A real window, on a desktop that nobody sees.</summary>
public sealed class WindowPlacementTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("window").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void The_window_has_the_size_that_the_player_last_gave_it_unless_the_screen_is_smaller_now()
    {
        // At first it takes as much of a small desktop as it may.
        var desktop = SizeAfter();
        Assert.Equal(new Vector2(700, 500), SizeAfter(new Vector2(700, 500)));
        Assert.Equal(new Vector2(700, 500), SizeAfter());

        SizeAfter(new Vector2(8000, 4000));
        Assert.Equal(new Vector2(desktop.X, desktop.X / 2), SizeAfter());
    }

    /// <summary>Opens the window, perhaps gives it another size, and closes it.</summary>
    private Vector2 SizeAfter(Vector2? resized = null)
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "dummy"u8);
        using var host = new WindowHost(new WindowOptions("Test", UserFolders.Inside(_folder))
        {
            DrawInSoftware = true,
            RemembersPlacement = true,
        });
        if (resized is { } size)
            host.Resize(size);
        Runtime.RunFrame();
        return host.ScreenSize;
    }
}
