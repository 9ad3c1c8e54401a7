using Engine.Authoring;
using Engine.Drawing;
using Engine.Typography;
using Engine.Widgets;
using SkiaSharp;

namespace Engine.Tests;

public sealed class SteadyStateTests : EngineTest
{
    [Fact]
    public void A_screen_with_rooms_people_numbers_and_bars_in_motion_allocates_nothing()
    {
        var screen = Runtime.Assets.Load<Template>("specimens/busy-screen")
            .Instantiate(new SceneObject("Screen").Add<Canvas>().Owner);
        Text[] numbers = [.. screen.GetAllInChildren<Text>().Where(text => text.Tabular)];
        Slider[] bars = [.. screen.GetAllInChildren<Slider>()];
        using var surface = SKSurface.Create(new SKImageInfo(1104, 621));
        var canvas = surface.Canvas;
        Host.MovePointer(bars[0].Transform.WorldPosition);

        Assert.Equal(0, BytesOfTheThirdRun(() =>
        {
            Span<char> digits = stackalloc char[8];
            for (var frame = 0; frame < 100; frame++)
            {
                (Time.Frame * 137 % 10_000).TryFormat(digits, out var length);
                foreach (var number in numbers)
                    number.Set(digits[..length]);
                foreach (var bar in bars)
                    bar.Value = frame / 100f;
                Host.Step(0.04);
                Runtime.Renderer.Draw(canvas);
            }
        }));
    }

    [Fact]
    public void Dragging_and_coasting_allocate_nothing()
    {
        var view = Show("""
            <use template="plain/scroll-list" stretch="all"><with object="Content"><object height="90000"/></with></use>
            """).GetInChildren<ScrollView>()!;
        var pointer = new Vector2(500, 10);
        Host.Press(pointer);

        Assert.Equal(0, BytesOfTheThirdRun(() =>
        {
            for (var frame = 0; frame < 6; frame++)
                Host.MovePointer(pointer += new Vector2(0, 25));
        }));
        Host.Release();
        Assert.Equal(0, BytesOfTheThirdRun(() => Host.RunFrames(6)));
        Assert.NotEqual(default, view.Velocity);
    }

    private static long BytesOfTheThirdRun(Action frames)
    {
        frames();
        frames();
        return Allocations.Of(frames);
    }
}
