/*
 * Guards the cost of an interface at rest and in motion: no redrawing when nothing changes, and no
 * managed memory allocated per frame. Specimen screens are opened at their own size, or a long
 * list is shown, and brought to a steady state first. The allocation tests then hand the work of
 * one frame to AssertAllocatesNothing, which runs it in two rounds and measures the second.
 */
using Engine.Animation;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Layout;
using Engine.Widgets;
using SkiaSharp;

namespace Engine.Tests.Widgets;

public sealed class SteadyStateTests : EngineTest
{
    [Theory]
    [InlineData("specimens/ui-kit")]
    [InlineData("specimens/layout")]
    public void Widgets_at_rest_under_the_pointer_ask_for_no_drawing(string specimen)
    {
        var screen = Open(specimen);
        // A running spinner would ask for drawing forever. A specimen without one skips the whole
        // chain.
        screen.Find("InterfaceKit/Progress/Spinner")?.Get<ClipPlayer>()!.Stop();
        Host.Click(screen.GetInChildren<Button>()!.Owner);
        Host.Run(1);
        // Drawing once settles what is still due, so a request found later must stem from the
        // second of rest that follows.
        Host.TakePicture().Dispose();

        Host.Run(1);

        Assert.False(Runtime.Renderer.NeedsDrawing);
    }

    [Theory]
    [InlineData("specimens/ui-kit")]
    [InlineData("specimens/layout")]
    public void Laying_out_pointing_and_drawing_allocate_nothing(string specimen)
    {
        var screen = Open(specimen);
        var groups = screen.GetAllInChildren<LayoutGroup>().ToArray();
        var fader = screen.Add<CanvasGroup>();
        using var surface = SKSurface.Create(new SKImageInfo((int)Host.ScreenSize.X, (int)Host.ScreenSize.Y));
        var canvas = surface.Canvas;
        Host.MovePointer(screen.GetInChildren<Button>()!.Transform.WorldRect.Center);
        Host.Run(1);

        AssertAllocatesNothing(frames: 4, () =>
        {
            foreach (var group in groups)
                group.InvalidateLayout();
            // Alternates between 1 and 0.5 to make each frame differ from the last. Four frames
            // bring it back to where it began, so both rounds do the same work.
            fader.Alpha = fader.Alpha == 1 ? 0.5f : 1;
            Host.Step();
            Runtime.Renderer.Draw(canvas);
        });
    }

    [Fact]
    public void Dragging_and_coasting_allocate_nothing()
    {
        var view = Show("""
            <use template="kit/scroll-list" stretch="all"><with object="Content"><object height="90000"/></with></use>
            """).GetInChildren<ScrollView>()!;
        var pointer = new Vector2(500, 10);
        Host.Press(pointer);

        AssertAllocatesNothing(frames: 10, () => Host.MovePointer(pointer += new Vector2(0, 25)));
        Host.Release();
        AssertAllocatesNothing(frames: 10, () => Host.Step());
        // Proves that the list was still coasting while it was measured; a list at rest would pass
        // for nothing.
        Assert.NotEqual(default, view.Velocity);
    }

    private static void AssertAllocatesNothing(int frames, Action frame)
    {
        // The first round is not measured: it lets code be compiled and buffers grow. The count
        // covers the current thread only.
        Run();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Run()
        {
            for (var left = frames; left > 0; left--)
                frame();
        }
    }

    private SceneObject Open(string specimen)
    {
        var template = Runtime.Assets.Load<Template>(specimen);
        var screen = new SceneObject("Screen");
        screen.Add(new Canvas { ReferenceSize = template.Root.Transform.Size });
        template.Instantiate(screen);
        Host.Step();
        return screen;
    }
}
