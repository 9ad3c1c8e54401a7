using Engine;
using SkiaSharp;

namespace Play.Tests.Playthrough;

public sealed class LongPlayTests : PlayedGame
{
    private const long NoiseInBytes = 1 << 20;

    private readonly SightedPlayer _player;

    public LongPlayTests()
    {
        _player = new SightedPlayer(Host, takePicture: _ => { });
        Session.Boot();
        _player.PlayUntil(screen => screen.Goals.Contains("Build the Net Loom"));
    }

    [Fact]
    public void An_hour_leaves_no_more_behind_than_a_minute()
    {
        Potter(minutes: 1);
        var (components, bytes) = (CountComponents(), GC.GetTotalMemory(forceFullCollection: true));

        Potter(minutes: 59);

        Assert.InRange(CountComponents(), 1, components);
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true), 1, bytes + NoiseInBytes);
    }

    [Fact]
    public void Frames_of_the_main_screen_allocate_nothing_between_events()
    {
        using var canvas = new SKNoDrawCanvas((int)Host.ScreenSize.X, (int)Host.ScreenSize.Y);
        CountAllocatingFrames(300);

        // A machine that pays and a message for the server do allocate, a few times a second.
        Assert.InRange(CountAllocatingFrames(600), 0, 60);

        int CountAllocatingFrames(int frames) => Enumerable.Range(0, frames).Count(_ => Allocations.Of(Frame) > 0);

        void Frame()
        {
            Host.Step();
            Runtime.Renderer.Draw(canvas);
        }
    }

    private static int CountComponents() => Runtime.Scenes.FindAll<Component>(includeInactive: true).Count();

    /// <summary>Each minute: looks up or down the building, empties a machine and buys a unit.</summary>
    private void Potter(int minutes)
    {
        for (var minute = 0; minute < minutes; minute++)
        {
            Host.MovePointer(Host.ScreenSize / 2);
            Host.TurnWheel(new Vector2(0, minute % 2 == 0 ? -2 : 2));
            Host.Run(seconds: 1, step: 0.1);
            foreach (var button in _player.Look().Cards.Where(label => label.Words is "Collect" or "+ 1"))
                Host.Click(button.Place * Host.ScreenSize);
            Host.Run(seconds: 59, step: Time.LongestFrame);
        }
    }
}
