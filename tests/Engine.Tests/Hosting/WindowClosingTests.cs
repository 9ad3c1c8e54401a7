/*
 * Tests that a minimised window reacts to being closed without finishing its long rest first. Run
 * blocks until the window has closed, so a routine inside the game sends the events.
 */
using System.Collections;
using System.Diagnostics;
using Engine.Hosting;
using Engine.Tests.Objects;
using SDL;

namespace Engine.Tests.Hosting;

public sealed class WindowClosingTests : WindowTest
{
    [Fact]
    public void A_minimised_window_closes_at_once()
    {
        using var host = Open(Options);
        var closedAt = 0L;
        new SceneObject("Player").Add<Idler>().StartRoutine(Close());
        host.Run();

        Assert.True(Runtime.IsPaused);

        // It rests for four between two frames.
        Assert.InRange(Stopwatch.GetElapsedTime(closedAt).TotalSeconds, 0, 3.5);

        IEnumerator Close()
        {
            // Even an empty window is shown after some frames.
            for (var frame = 0; frame < 20; frame++)
                yield return null;

            closedAt = Stopwatch.GetTimestamp();
            // Both events are queued in one frame, the minimising first, so the request to quit
            // meets a paused game.
            Push(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED);
            Push(SDL_EventType.SDL_EVENT_QUIT);
        }
    }

    private static unsafe void Push(SDL_EventType type)
    {
        var happened = new SDL_Event { type = (uint)type };
        // SDL copies the event into its queue, so a pointer to a local variable is enough.
        SDL3.SDL_PushEvent(&happened);
    }
}
