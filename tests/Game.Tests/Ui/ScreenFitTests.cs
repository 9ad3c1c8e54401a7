using Engine;
using Engine.Drawing;
using Engine.Hosting;
using Game.Ui;
using static Game.Ui.NotchSizer.NotchBehavior;

namespace Game.Tests.Ui;

public sealed class ScreenFitTests : TestGame
{
    [Theory]
    [InlineData(0, AwayFromNotchLeftOrRight, 0, 2340)]
    [InlineData(80, AwayFromNotchLeftOrRight, 90, 2340)]
    [InlineData(-80, AwayFromNotchLeftOrRight, 0, 2250)]
    [InlineData(80, AwayFromNotchRight, 0, 2340)]
    [InlineData(-80, AwayFromNotchRight, 0, 2250)]
    [InlineData(80, ShiftInBothSides, 45, 2295)]
    public void A_root_keeps_clear_of_a_notch_however_often_it_is_fitted(
        float notch, NotchSizer.NotchBehavior behavior, float left, float right)
    {
        Host.Notch = notch;
        var root = NewCanvas(new Vector2(2400, 1080));
        NotchSizer.AddToOrGetNotchSizer(root.Owner)!.notchBehavior = behavior;
        Host.Step();

        Host.Resize(new Vector2(2340, 1080));
        Host.Run(seconds: 0.1);

        Assert.Equal(left, root.Transform.WorldRect.X, tolerance: 0.01);
        Assert.Equal(right, root.Transform.WorldRect.Max.X, tolerance: 0.01);
    }

    [Theory]
    [InlineData(1333, 0f)]
    [InlineData(1775, null)]
    [InlineData(2333, 1f)]
    public void A_canvas_scales_with_the_width_of_a_narrow_screen_and_the_height_of_a_wide_one(int width, float? match)
    {
        var canvas = NewCanvas(new Vector2(width, 1000));
        canvas.Owner.Add<CanvasScaleHelper>();
        Host.Step();

        Assert.Equal(match, canvas.Match);
    }

    [Theory]
    [InlineData(100, RectToUV1.AxisLockMode.Both, 1, 1)]
    [InlineData(100, RectToUV1.AxisLockMode.Min, 2, 1)]
    [InlineData(100, RectToUV1.AxisLockMode.Max, 1, 0.5)]
    [InlineData(0, RectToUV1.AxisLockMode.Min, 0, 0)]
    public void A_shader_can_measure_both_axes_in_one_unit(float height, RectToUV1.AxisLockMode mode, float u, float v) =>
        Assert.Equal(new Vector2(u, v), RectToUV1.FarCorner(new Vector2(200, height), mode));

    private Canvas NewCanvas(Vector2 screen)
    {
        Host.Resize(screen);
        Host.Step();
        return new SceneObject("Root").Add<Canvas>();
    }
}
