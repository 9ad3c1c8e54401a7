/*
 * Tests how canvases and popups adapt to the shape of the screen: keeping clear of a notch,
 * choosing which side to scale by, enlarging a popup in a tall window, and measuring a rectangle
 * for a shader. The layout tests resize the host and step it, since the layout is read only after
 * a frame has run, and then compare world rectangles, in which y grows upwards.
 */
using Engine;
using Engine.Drawing;
using Game.Ui;
using static Game.Ui.NotchSizer.NotchBehavior;

namespace Game.Tests.Ui;

public sealed class ScreenFitTests : CanvasTest
{
    /// <summary>
    /// A positive notch is on the left, a negative one on the right. A notch of 80 moves the edge
    /// by 90, so the right edge goes from 2340 to 2250; shifting both sides gives each of them
    /// half, 45.
    /// </summary>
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

        // The second size forces another fit. If offsets added up, the left edge would end at 180
        // and not at 90.
        Host.Resize(new Vector2(2340, 1080));
        Host.Run(seconds: 0.1);

        Assert.Equal(left, root.Transform.WorldRect.X, tolerance: 0.01);
        Assert.Equal(right, root.Transform.WorldRect.Max.X, tolerance: 0.01);
    }

    /// <summary>
    /// A match of 0 follows the width and 1 the height; at 1775 by 1000, between the two shapes,
    /// the match stays null.
    /// </summary>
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
    [InlineData(800, 1100, 1.5f)]
    [InlineData(1000, 1000, 1.2f)]
    public void A_popup_in_a_tall_window_is_enlarged_under_its_figure_and_stands_beside_it_again_in_a_wide_one(
        int width, int height, float least)
    {
        var body = Show("""
            <object name="Body" stretch="all">
              <TallWindowZoom card="#Card" figure="#Host" perch="100 50"/>
              <object name="Card" size="1200 900" x="150" pivot="top" y="450">
                <object name="Host" size="400 700" anchor="bottom-left" pivot="bottom" x="-200"/>
              </object>
            </object>
            """);
        var (card, host, wide) = (body.Find("Card")!.Transform, body.Find("Card/Host")!.Transform, Host.ScreenSize);
        // Taken while the screen is still wide, to prove at the end that zooming leaves no residue
        // in either rectangle.
        var authored = (card.WorldRect, host.WorldRect);

        Host.Resize(new Vector2(width, height));
        Host.Step();
        Assert.InRange(card.Scale.X, least, 2);
        Assert.InRange(card.WorldRect.X, 10, width);
        Assert.InRange(card.WorldRect.Y, 10, height);
        // The bottom of the figure may not be lower than the top of the card, so the two are
        // stacked without overlap.
        Assert.InRange(host.WorldRect.Y, card.WorldRect.Max.Y, height);
        Assert.InRange(host.WorldRect.Max.Y, 0, height - 10);

        Host.Resize(wide);
        Host.Step();
        Assert.Equal(authored, (card.WorldRect, host.WorldRect));
    }

    /// <summary>
    /// Both divides each axis by itself, Min divides by the shorter side and Max by the longer: 200
    /// by 100 gives (2, 1) for Min and (1, 0.5) for Max. A height of 0 must give zeros, not a
    /// division by zero.
    /// </summary>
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
