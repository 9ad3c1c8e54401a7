/*
 * Tests that a window's size outlives the window, through preferences in the folder that all
 * windows of one test share.
 */
using System.Collections;
using System.Diagnostics;
using Engine.Hosting;
using Engine.Tests.Objects;

namespace Engine.Tests.Hosting;

public sealed class WindowPlacementTests : WindowTest
{
    [Fact]
    public void The_window_has_the_size_that_the_player_last_gave_it_unless_the_screen_is_smaller_now()
    {
        // At first it takes as much of a small desktop as it may.
        var desktop = SizeAfter();
        Assert.Equal(new Vector2(700, 500), SizeAfter(new Vector2(700, 500)));
        Assert.Equal(new Vector2(700, 500), SizeAfter());

        SizeAfter(new Vector2(8000, 4000));
        // The stored size has to fit the desktop and keeps its shape: 8000 by 4000 becomes the
        // full width and half of that as height.
        Assert.Equal(new Vector2(desktop.X, desktop.X / 2), SizeAfter());
    }

    [Fact]
    public void A_new_size_is_on_the_disk_while_the_game_runs()
    {
        var isStored = false;
        using var host = Open();
        host.Resize(new Vector2(700, 500));
        new SceneObject("Player").Add<Idler>().StartRoutine(AwaitSize());
        host.Run();

        Assert.True(isStored);

        IEnumerator AwaitSize()
        {
            var (file, start) = (Path.Combine(Folder, "preferences.json"), Stopwatch.GetTimestamp());
            while (!isStored && Stopwatch.GetElapsedTime(start).TotalMinutes < 1)
            {
                yield return null;
                // Read while the game still runs, so that a size written only on closing would not
                // count. The time limit makes the test fail instead of hanging.
                isStored = File.Exists(file) && File.ReadAllText(file).Contains("700");
            }
            Runtime.Quit();
        }
    }

    /// <summary>Opens the window, perhaps gives it another size, and closes it.</summary>
    private Vector2 SizeAfter(Vector2? resized = null)
    {
        using var host = Open();
        if (resized is { } size)
            host.Resize(size);
        Runtime.RunFrame();
        // The size is read before the host is disposed at the end of the method, so the next call
        // finds this window closed.
        return host.ScreenSize;
    }

    private WindowHost Open() => Open(Options with { RemembersPlacement = true });
}
