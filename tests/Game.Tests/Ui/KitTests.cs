using Engine;
using Engine.Animation;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Layout;
using Engine.Platform;
using Engine.Widgets;
using SkiaSharp;

namespace Game.Tests.Ui;

/// <summary>What the whole interface kit costs once it stands.</summary>
public sealed class KitTests : TestGame
{
    public KitTests() => Runtime.Assets.MountUnpacked(ContentFolder.Authored!);

    [Theory]
    [InlineData("specimens/ui-kit")]
    [InlineData("specimens/layout")]
    public void Widgets_at_rest_under_the_pointer_ask_for_no_drawing(string specimen)
    {
        var screen = Open(specimen);
        screen.Find("InterfaceKit/Progress/Spinner")?.Get<ClipPlayer>()!.Stop();
        Host.Click(screen.GetInChildren<Button>()!.Owner);
        Host.Run(1);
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
            fader.Alpha = fader.Alpha == 1 ? 0.5f : 1;
            Host.Step();
            Runtime.Renderer.Draw(canvas);
        });
    }

    private static void AssertAllocatesNothing(int frames, Action frame)
    {
        Run();
        Assert.Equal(0, Allocations.Of(Run));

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
