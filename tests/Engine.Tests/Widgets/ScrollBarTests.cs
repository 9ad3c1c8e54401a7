/*
 * Checks a scroll bar tied by selector to a 400 high view over 1600 of content, through the
 * pointer and through the content's own size.
 */
using Engine.Widgets;

namespace Engine.Tests.Widgets;

public sealed class ScrollBarTests : EngineTest
{
    private readonly ScrollView _view;
    private readonly ScrollBar _bar;

    public ScrollBarTests()
    {
        var screen = Show("""
            <use template="plain/scroll-list" size="400"><with object="Content"><object name="Long" height="1600"/></with></use>
            <object name="Bar" size="20 400" x="300">
              <ScrollBar view="#List" handle="#Handle"/>
              <Box/>
              <object name="Handle" stretch="all"/>
            </object>
            """);
        (_view, _bar) = (screen.GetInChildren<ScrollView>()!, screen.GetInChildren<ScrollBar>()!);
        Host.Step();
    }

    /// <summary>
    /// The handle is 400 * 400 / 1600 = 100 high and travels 300 while the content travels 1200,
    /// hence the division by 4. A press at 390 hits the handle (300 to 400), so nothing moves; one
    /// at 200 misses it and centres it there, 150 below the top, which is 600 scrolled. The drag of
    /// -900 is cut off at 1200.
    /// </summary>
    [Theory]
    [InlineData(390, 0, 0)]
    [InlineData(390, -100, 400)]
    [InlineData(390, -900, 1200)]
    [InlineData(200, 0, 600)]
    public void The_handle_stays_where_it_is_taken_or_comes_to_a_press_beside_it(float height, float way, float scrolled)
    {
        var start = _bar.Transform.WorldRect.Min + new Vector2(10, height);

        Host.Drag(start, start + new Vector2(0, way));
        Host.Run(1);

        Assert.Equal(scrolled, _view.Content.Position.Y, tolerance: 0.01);
        Assert.Equal(100, _bar.Handle.Size.Y, tolerance: 0.01);
        Assert.Equal(scrolled / 4, _bar.Transform.WorldRect.Max.Y - _bar.Handle.WorldRect.Max.Y, tolerance: 0.01);
    }

    [Fact]
    public void It_has_no_handle_while_everything_is_in_sight()
    {
        _view.Content.Owner.Children[0].ActiveSelf = false;
        Host.Run(1);

        Assert.False(_bar.Handle.Owner.ActiveSelf);
    }
}
